/**
 * Builds the text of a request: its address from the call's parts, and its parameters as
 * form-encoded pairs. Both functions only join strings and keep no state. Parameters that are
 * already a string count as encoded and pass through untouched.
 */
type Parameters = object | string;

export interface AddressParts {
  domain: string;
  type: "get" | "set";
  name: string;
  version: string;
  apiKey: string;
  /** Empty without a user: the path then ends in "/". */
  sessionId: string;
  appVersion?: string;
  anonymous: boolean;
  /** Ready-encoded. */
  getVars?: string;
  debug: boolean;
}

export function requestAddress(parts: AddressParts): string {
  const path = [parts.domain, "api/json", parts.type, parts.name, parts.version, parts.apiKey, parts.sessionId].join("/");
  // Parts that are absent, empty or false are falsy and fall out in the filter below, so no stray
  // `&` remains.
  const query = [
    "accessControlAllowOrigin=1",
    parts.appVersion && `appVersion=${encodeURIComponent(parts.appVersion)}`,
    parts.anonymous && "allowAnonymous=1",
    parts.getVars,
    parts.debug && "debug=1",
  ];
  return `${path}?${query.filter(Boolean).join("&")}`;
}

/** Form-encoded, with the inner entries of records and lists one level deep: `a=1&b[0]=2&b[1]=3`. */
export function encodeParameters(parameters: Parameters, keepFalse = false): string {
  if (typeof parameters === "string") return parameters;
  // Only false depends on `keepFalse`; 0 and the empty string are kept either way.
  return Object.entries(parameters)
    .filter(([, value]) => value !== null && value !== undefined && (keepFalse || value !== false))
    .flatMap(([name, value]) => pairs(encodeURIComponent(name), value))
    .join("&");
}

/**
 * The name arrives encoded, the inner keys do not. An empty list yields no pair at all. Inside a
 * list only undefined is skipped, so an inner null is sent as the text "null".
 */
function pairs(name: string, value: unknown): string[] {
  if (typeof value !== "object") return [`${name}=${encodeText(value)}`];
  return Object.entries(value as object)
    .filter(([, inner]) => inner !== undefined)
    .map(([key, inner]) => `${name}[${encodeURIComponent(key)}]=${encodeText(inner)}`);
}

const encodeText = (value: unknown): string => encodeURIComponent(String(value));
