/** What the browser tells about an uncaught error. */
export type CaughtError = Pick<ErrorEvent, "message" | "filename" | "lineno" | "colno" | "error">;

export interface ReportFacts {
  /** "android", "ios" or "browser". */
  platformName: string;
  device: { model: string; version: string };
  appVersion: string;
  vendor: string;
  userAgent: string;
  page: string | false;
  parameters: unknown;
  debugLines: string[];
}

export function errorLine({ message, filename, lineno, colno }: CaughtError): string {
  return `Error: ${message} at linenumber ${lineno}:${colno} of file ${filename}`;
}

/** Everything about an error that helps to find it; an empty line separates the sections. */
export function reportText(facts: ReportFacts, error?: CaughtError): string {
  const { device, debugLines } = facts;
  const system = facts.platformName === "ios" ? "iOS" : facts.platformName[0]!.toUpperCase() + facts.platformName.slice(1);
  const stack = error?.error?.stack;
  const lines = [
    `${system} ${device.version} (${device.model}), Mirvela v${facts.appVersion}`,
    `${facts.vendor}, ${facts.userAgent}`,
    "",
    ...(error ? ["Truncated error", errorLine(error), ""] : []),
    ...(stack ? ["Full error", stack, ""] : []),
    `Mirvela page: ${facts.page}`,
    JSON.stringify(facts.parameters),
    "",
    ...(debugLines.length ? ["Mirvela debug data", ...debugLines] : []),
  ];
  return lines.join("\n");
}

export interface ReportSpace {
  width: number;
  height: number;
  statusBar: number;
  banner: number;
}

/** The report dialog uses most of the window, and in a low one nearly all of it. */
export function reportSize({ width, height, statusBar, banner }: ReportSpace): { width: number; height: number } {
  const free =
    height - statusBar < 340 ? height - 32 - 2 * Math.max(statusBar, banner) : height - 2 * Math.max(statusBar + 56, banner) - 16;
  return { width: Math.min(width - 40, 400), height: Math.min(free, 600) };
}
