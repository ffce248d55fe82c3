import { createServer } from "node:net";
import { preview } from "vite";
import { afterAll, inject } from "vitest";

let server: ReturnType<typeof start> | undefined;

afterAll(async () => {
  await (await server)?.close();
  server = undefined;
});

/** Where the built app answers, with a stand-in service that this test file has for itself. */
export async function address(): Promise<string> {
  server ??= start();
  return (await server).resolvedUrls!.local[0]!;
}

async function start() {
  const port = await freePorts(3);
  return preview({ build: { outDir: inject("built") }, preview: { port }, logLevel: "warn" });
}

/** The first of several neighbouring ports that are all free; test files that run side by side look in different places. */
async function freePorts(count: number): Promise<number> {
  const from = 20_000 + (process.pid % 1000) * 20;
  for (let first = from; first < from + 1000; first += count) {
    const free = await Promise.all(Array.from({ length: count }, (_, i) => isFree(first + i)));
    if (free.every(Boolean)) return first;
  }
  throw new Error(`No free ports from ${from} on`);
}

function isFree(port: number): Promise<boolean> {
  return new Promise((resolve) => {
    const server = createServer();
    server.once("error", () => resolve(false));
    server.listen(port, () => server.close(() => resolve(true)));
  });
}
