export interface LaunchRequest {
  address: string;
  packageName?: string;
  /** Opens the target beside the app instead of inside it. */
  newTask: true;
}

/** Schemes under which an address is code, or reads what belongs to the app or the phone. */
const closedSchemes = new Set([
  "javascript",
  "vbscript",
  "data",
  "blob",
  "file",
  "filesystem",
  "content",
  "about",
  "view-source",
]);

/** Browsers pass over control characters and blanks when they look for the scheme. */
const schemeOf = (address: string): string | undefined =>
  /^([a-z][a-z\d+.-]*):/i.exec(address.replace(/[\0-\x20]/g, ""))?.[1]?.toLowerCase();

/** Whether an address may be handed to the system at all. */
export function mayOpen(address: string): boolean {
  return !closedSchemes.has(schemeOf(address) ?? "");
}

export const isWebAddress = (address: string): boolean => ["http", "https"].includes(schemeOf(address) ?? "");

/** What to ask of the launcher; an Android intent address names the target's own scheme and app behind its "#Intent". */
export function launchRequest(address: string): LaunchRequest {
  if (!address.startsWith("intent://")) return { address, newTask: true };
  const target = address.slice("intent://".length).split("#Intent")[0];
  const scheme = /scheme=([^;]*)/.exec(address)?.[1] || "https";
  const packageName = /package=([^;]*)/.exec(address)?.[1];
  return { address: `${scheme}://${target}`, newTask: true, ...(packageName && { packageName }) };
}
