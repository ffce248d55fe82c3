/*
 * Installs the packages, then builds the app and serves that build through Vite's preview.
 */
import { installPackages, run } from "./install.mjs";

installPackages();
run("npx", ["vite", "build", "--logLevel", "warn"]);
run("npx", ["vite", "preview", "--bypass-lock", "--logLevel", "warn"]);
