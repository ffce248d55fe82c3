import { defineConfig } from "vitest/config";
import { handlebars } from "./build/handlebars.ts";

// The limits are for a busy machine; what is awaited ends the wait as soon as it is there.
const inBrowser = {
  globalSetup: "tests/support/build.ts",
  testTimeout: 120_000,
  hookTimeout: 60_000,
  expect: { poll: { timeout: 10_000 } },
};

export default defineConfig({
  // A `.env` would send the tests to the real service.
  envDir: false,
  test: {
    maxWorkers: 4,
    projects: [
      { plugins: [handlebars()], test: { name: "unit", include: ["{src,service,build}/**/*.test.ts"] } },
      { test: { name: "app", include: ["tests/**/*.test.ts"], setupFiles: "tests/support/setup.ts", retry: 1, ...inBrowser } },
      { test: { name: "bench", include: ["bench/**/*.bench.ts"], ...inBrowser, testTimeout: 300_000 } },
    ],
  },
});
