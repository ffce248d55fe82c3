/*
 * Prepares the machine, gets hold of a Chromium, then runs the checks and both test projects.
 */
import { existsSync } from "node:fs";
import { installPackages, run } from "./install.mjs";

installPackages();
/**
 * A static import would load this module before installPackages() has run.
 */
const { findChromium } = await import("./chromium.mjs");

if (!findChromium()) {
  // Where getuid doesn't exist, as on Windows, this compares undefined with 0 and gives false.
  const canInstall = existsSync("/etc/debian_version") && process.getuid?.() === 0;
  if (!canInstall) {
    console.error("The tests need Chromium: install it, or name it in CHROMIUM.");
    process.exit(1);
  }
  run("apt-get", ["update", "-qq"]);
  run("apt-get", ["install", "-y", "-qq", "chromium"], { env: { ...process.env, DEBIAN_FRONTEND: "noninteractive" } });
}

run("node", ["build/check.mjs"]);
run("npx", ["vitest", "run", "--project", "unit", "--project", "app"]);
