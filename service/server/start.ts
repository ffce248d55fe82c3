/*
 * Puts the service into a Vite server: one shared service object answers HTTP requests as
 * middleware and, once the server listens, feeds the sockets, which close together with it.
 */
import type { Server as HttpServer } from "node:http";
import type { AddressInfo } from "node:net";
import type { PreviewServer, ViteDevServer } from "vite";
import { refuseUnreadable, serve } from "./http.ts";
import { openSockets } from "./sockets.ts";
import { type Service, State } from "./state.ts";

// Every file of endpoints declares its own when it loads.
import.meta.glob("../**/*.endpoints.ts", { eager: true });

export function start(server: ViteDevServer | PreviewServer): void {
  const service: Service = { state: new State() };
  server.middlewares.use(serve(service));
  const httpServer = server.httpServer as HttpServer | null;
  if (httpServer) refuseUnreadable(httpServer);
  // The sockets take their ports from the app's own, and `address()` gives none before the server
  // listens.
  httpServer?.once("listening", () => {
    const app = httpServer.address() as AddressInfo;
    httpServer.once("close", openSockets(app, service));
    console.info(`Mirvela: http://localhost:${app.port}/ (user "demo", password "demo")`);
  });
}
