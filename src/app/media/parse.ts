import { mirvela } from "../mirvela";

export interface ParseOptions {
  /** Display size in px. */
  size?: number | "auto";
  /** Name of the member that holds the record inside each item. */
  key?: string;
}

type Item = Record<string, any> | null | undefined;

/** Gives whole lists of titles and people images of the size at which they are shown; lists and records change in place. */
class Parse {
  /** The smallest size that fills so many px of this screen, or the largest there is. */
  bestSize(px: number, sizes: number[]): number {
    const sorted = [...sizes].sort((a, b) => a - b);
    return sorted.find((size) => size >= px * devicePixelRatio) ?? sorted.at(-1) ?? 0;
  }

  persons<T extends object>(list: T[], options: ParseOptions = {}): T[] {
    const size = this.#size(options, [100, 200]);
    for (const person of records(list, options)) person.image = mirvela.personSize(person.image, size);
    return list;
  }

  ficha<T extends object | null | undefined>(record: T, options: ParseOptions = {}): T {
    if ((record as Item)?.poster) this.fichas([record as object], { size: options.size });
    return record;
  }

  fichas<T extends object>(list: T[], options: ParseOptions = {}): T[] {
    const size = this.#size(options, [100, 200, 400]);
    for (const ficha of records(list, options)) ficha.poster = mirvela.posterSize(ficha.poster, size);
    return list;
  }

  #size({ size }: ParseOptions, sizes: number[]): number {
    if (size && size !== "auto") return this.bestSize(size, sizes);
    return devicePixelRatio > 1 ? 200 : 100;
  }
}

/** The records of a list, some of whose items may have none. */
function records(list: object[], { key }: ParseOptions): Record<string, any>[] {
  const found: Item[] = key ? list.map((item: Item) => item?.[key]) : list;
  return found.filter((record) => !!record);
}

export const parse = new Parse();
