import type { IncomingMessage } from "node:http";
import { decode, type Parameters } from "./wire.ts";

/** One endpoint as the app asked for it. */
export interface ApiRequest {
  type: string;
  name: string;
  version: string;
  session: string;
  /** The user went on without an account, and the app says that this endpoint allows it. */
  anonymous: boolean;
  /** It came as part of a batch. */
  batch: boolean;
  parameters: Parameters;
  files: Record<string, File>;
}

/** Reads `/api/json/<type>/<name>/<version>/<application key>/<session>`, its query and its body. */
export async function readRequest(message: IncomingMessage, url: URL): Promise<ApiRequest> {
  const [type = "", name = "", version = "", , session = ""] = url.pathname.split("/").slice(3);
  const { fields, files } = await readBody(message);
  return {
    type,
    name,
    version,
    session,
    anonymous: url.searchParams.get("allowAnonymous") === "1",
    batch: false,
    parameters: decode([...url.searchParams, ...fields].filter(([name]) => !ownParameters.has(name))),
    files,
  };
}

const ownParameters = new Set(["accessControlAllowOrigin", "appVersion", "allowAnonymous", "debug"]);

async function readBody(message: IncomingMessage): Promise<{ fields: [string, string][]; files: Record<string, File> }> {
  const chunks: Buffer[] = [];
  for await (const chunk of message) chunks.push(chunk);
  if (!chunks.length) return { fields: [], files: {} };
  const headers = { "content-type": message.headers["content-type"] ?? "application/x-www-form-urlencoded" };
  const form = await new Response(Buffer.concat(chunks), { headers }).formData();
  const fields: [string, string][] = [];
  const files: Record<string, File> = {};
  for (const [name, value] of form) {
    if (typeof value === "string") fields.push([name, value]);
    else files[name] = value;
  }
  return { fields, files };
}
