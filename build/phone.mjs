import { cpSync, existsSync, rmSync } from "node:fs";
import { installPackages, run } from "./install.mjs";

installPackages();
// They need the packages, and the first reads `.env`.
const { appId, server, webDir } = await import("../capacitor.config.js");
const { prepareAndroid } = await import("./phone/android.mjs");
const { prepareIos } = await import("./phone/ios.mjs");
const { hasCommand, missingNeeds } = await import("./phone/needs.mjs");

const { env } = process;
/** @typedef {typeof project} Project */
const project = { appId, webHost: new URL(env.VITE_WEB_ADDRESS || "https://www.mirvela.example").host, env };

// On a Mac without CocoaPods, Capacitor refuses to make the one for iOS.
const canMakeIos = process.platform !== "darwin" || hasCommand("pod");
const projects = { android: prepareAndroid, ...(canMakeIos && { ios: prepareIos }) };

// With an app to copy, Capacitor would already install what the unprepared project asks for.
rmSync(webDir, { recursive: true, force: true });
for (const [platform, prepare] of Object.entries(projects)) if (!existsSync(platform)) await addProject(platform, prepare);

run("npx", ["vite", "build", "--mode", "phone", "--outDir", webDir, "--logLevel", "warn"]);
cpSync("build/phone/update.html", `${webDir}/${server.errorPath}`);
for (const platform of Object.keys(projects)) run("npx", ["cap", "sync", platform]);

const missing = missingNeeds(env).map((text) => `  - ${text}`);
console.log(`\nMade: ${Object.keys(projects).join("/ and ")}/. Delete one to have it made anew with changed settings.`);
if (missing.length > 0) console.log(`Still missing, to build and run them:\n${missing.join("\n")}`);

/**
 * Generates a project. What a failure leaves of it goes again, or the next run would take it for ready.
 * @param {string} platform
 * @param {(project: Project) => Promise<void>} prepare
 */
async function addProject(platform, prepare) {
  const discard = () => rmSync(platform, { recursive: true, force: true });
  process.once("exit", discard);
  run("npx", ["cap", "add", platform]);
  await prepare(project);
  process.off("exit", discard);
}
