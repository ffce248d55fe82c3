import { defineConfig, loadEnv } from "vite";
import { compileAhead } from "./build/compileAhead.ts";
import { contentPolicy } from "./build/contentPolicy.ts";
import { forgottenFiles } from "./build/forgottenFiles.ts";
import { handlebars } from "./build/handlebars.ts";
import { iconFonts } from "./build/iconFonts.ts";
import { standIn } from "./service/server/plugin.ts";

const port = Number(process.env.PORT || 8100);
// The stand-in has well-known logins, so other machines reach it only when that is asked for.
const host = process.env.HOST || "127.0.0.1";
process.env.VITE_BUILD_DATE = new Date().toLocaleDateString("es-ES");

/** Builds don't report how slow the machine is. */
const rolldownOptions = { checks: { bundlerTimings: false } };

export default defineConfig(({ mode }) => ({
  base: "./",
  cacheDir: process.env.VITE_CACHE,
  publicDir: "www",
  plugins: [handlebars(), iconFonts(), compileAhead(), forgottenFiles(), contentPolicy(loadEnv(mode, ".")), standIn()],
  server: { port, strictPort: true, host },
  preview: { port, strictPort: true, host },
  build: { target: "es2022", assetsInlineLimit: 0, chunkSizeWarningLimit: 1000, rolldownOptions },
  worker: { rolldownOptions },
}));
