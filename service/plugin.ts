import type { Plugin } from "vite";

/** Serves the stand-in for the web service from the process that serves the app. */
export function standIn(_port: number): Plugin {
  return { name: "stand-in-service" };
}
