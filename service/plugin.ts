/*
 * Hooks the middleware of one fresh service state into Vite's dev or preview server, and ties its
 * sockets to the life of that server.
 */
import type { Plugin, PreviewServer, ViteDevServer } from "vite";
import { serve } from "./http.ts";
import { openSockets } from "./sockets.ts";
import { type Service, State } from "./state.ts";
import "./endpoints/index.ts";

/** Serves the stand-in for the web service from the process that serves the app. */
export function standIn(port: number): Plugin {
  const start = (server: ViteDevServer | PreviewServer): void => {
    const service: Service = { state: new State() };
    server.middlewares.use(serve(service));
    server.httpServer?.once("listening", () => {
      // openSockets runs at once, when the server listens; what it returns waits for the close.
      server.httpServer?.once("close", openSockets(port, service));
      console.info(`Mirvela: http://localhost:${port}/ (user "demo", password "demo")`);
    });
  };
  return { name: "stand-in-service", configureServer: start, configurePreviewServer: start };
}
