import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { build } from "vite";
import type { TestProject } from "vitest/node";

declare module "vitest" {
  interface ProvidedContext {
    /** The folder that holds the built app. */
    built: string;
  }
}

/** Builds the app once for all test files, out of the way of other runs. */
export default async function buildApp(project: TestProject): Promise<() => Promise<void>> {
  const outDir = await mkdtemp(join(tmpdir(), "mirvela-"));
  await build({ build: { outDir, emptyOutDir: true }, envDir: false, logLevel: "warn" });
  project.provide("built", outDir);
  return () => rm(outDir, { recursive: true });
}
