import { existsSync } from "node:fs";
import { installPackages, run } from "./install.mjs";

installPackages();
// They need the packages, and the first reads `.env`.
const { appId, webDir } = await import("../capacitor.config.js");
const { prepareAndroid } = await import("./phone/android.mjs");
const { prepareIos } = await import("./phone/ios.mjs");
const { missingNeeds } = await import("./phone/needs.mjs");

run("npx", ["vite", "build", "--mode", "phone", "--outDir", webDir, "--logLevel", "warn"]);
for (const [platform, prepare] of Object.entries({ android: prepareAndroid, ios: prepareIos })) {
  const isNew = !existsSync(platform);
  run("npx", ["cap", isNew ? "add" : "sync", platform]);
  if (isNew) await prepare(appId, process.env);
}

const missing = missingNeeds(process.env).map((text) => `  - ${text}`);
console.log("\nThe projects are in android/ and ios/. Delete one to have it made anew with changed settings.");
if (missing.length > 0) console.log(`Still missing, to build and run them:\n${missing.join("\n")}`);
