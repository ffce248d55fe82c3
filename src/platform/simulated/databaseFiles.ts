/** Where the simulated phone keeps its database files. */
export interface Folder {
  /** Undefined when there is no such file. */
  read(name: string): Promise<Uint8Array | undefined>;
  write(name: string, content: Uint8Array<ArrayBuffer>): Promise<void>;
  /** Fails when there is no such file. */
  remove(name: string): Promise<void>;
}

/** The browser's private files, which outlast the page; where it has none, files live as long as the page. */
export async function openFolder(name: string): Promise<Folder> {
  try {
    const root = await navigator.storage.getDirectory();
    return lasting(await root.getDirectoryHandle(name, { create: true }));
  } catch {
    return passing(new Map());
  }
}

function lasting(folder: FileSystemDirectoryHandle): Folder {
  return {
    async read(name) {
      const file = await folder.getFileHandle(name).catch(() => undefined);
      return file && new Uint8Array(await (await file.getFile()).arrayBuffer());
    },
    async write(name, content) {
      const file = await folder.getFileHandle(name, { create: true });
      const writer = await file.createWritable();
      await writer.write(content);
      await writer.close();
    },
    remove: (name) => folder.removeEntry(name),
  };
}

function passing(files: Map<string, Uint8Array>): Folder {
  return {
    read: async (name) => files.get(name),
    async write(name, content) {
      files.set(name, content);
    },
    async remove(name) {
      if (!files.delete(name)) throw new Error(`There is no file ${name}`);
    },
  };
}
