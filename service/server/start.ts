import type { PreviewServer, ViteDevServer } from "vite";
import { serve } from "./http.ts";
import { openSockets } from "./sockets.ts";
import { type Service, State } from "./state.ts";

// Every file of endpoints declares its own when it loads.
import.meta.glob("../**/*.endpoints.ts", { eager: true });

export function start(server: ViteDevServer | PreviewServer, port: number): void {
  const service: Service = { state: new State() };
  server.middlewares.use(serve(service));
  server.httpServer?.once("listening", () => {
    server.httpServer?.once("close", openSockets(port, service));
    console.info(`Mirvela: http://localhost:${port}/ (user "demo", password "demo")`);
  });
}
