import { type Plugin, type PreviewServer, runnerImport, type ViteDevServer } from "vite";

/** Serves the stand-in for the web service from the process that serves the app. */
export function standIn(): Plugin {
  const start = async (server: ViteDevServer | PreviewServer): Promise<void> => {
    // Loaded through Vite, so that it finds its endpoints by their file names, and a build needn't load it at all.
    const { module } = await runnerImport<typeof import("./start.ts")>("./service/server/start.ts");
    module.start(server);
  };
  return {
    name: "stand-in-service",
    configureServer: start,
    configurePreviewServer: start,
    async hotUpdate({ file, server }) {
      if (file.startsWith(`${server.config.root}/service/`)) await server.restart();
    },
  };
}
