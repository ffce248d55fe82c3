import { createServer } from "node:net";
import { build, preview } from "vite";
import type { TestProject } from "vitest/node";

declare module "vitest" {
  interface ProvidedContext {
    /** Where the built app and its stand-in service answer. */
    address: string;
  }
}

/** Builds the app once and serves it, with a service of its own, to every test file. */
export default async function serve(project: TestProject): Promise<() => Promise<void>> {
  const port = await freePorts(3);
  process.env.PORT = String(port);
  await build({ logLevel: "warn" });
  const server = await preview({ preview: { port, host: "localhost" }, logLevel: "warn" });
  project.provide("address", `http://localhost:${port}/`);
  return () => server.close();
}

/** The first of several neighbouring ports that are all free: the app's own and those of its two sockets. */
async function freePorts(count: number): Promise<number> {
  for (let first = 8300; first < 9000; first += count) {
    const free = await Promise.all(Array.from({ length: count }, (_, i) => isFree(first + i)));
    if (free.every(Boolean)) return first;
  }
  throw new Error("No free ports between 8300 and 9000");
}

function isFree(port: number): Promise<boolean> {
  return new Promise((resolve) => {
    const server = createServer();
    server.once("error", () => resolve(false));
    server.listen(port, () => server.close(() => resolve(true)));
  });
}
