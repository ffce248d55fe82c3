import { defineConfig } from "vitest/config";
import { handlebars } from "./build/handlebars.ts";

const inBrowser = { globalSetup: "tests/build.ts", testTimeout: 60_000, hookTimeout: 60_000 };

export default defineConfig({
  test: {
    maxWorkers: 4,
    projects: [
      { plugins: [handlebars()], test: { name: "unit", include: ["{src,service,build}/**/*.test.ts"] } },
      // A machine that is busy with other work may hold up a finger in the middle of a gesture.
      { test: { name: "app", include: ["tests/**/*.test.ts"], retry: 2, ...inBrowser } },
      { test: { name: "bench", include: ["bench/**/*.bench.ts"], ...inBrowser, testTimeout: 300_000 } },
    ],
  },
});
