import type { Plugin } from "vite";

/**
 * The page runs scripts of its own origin, and those of the ad and consent services when the build names them: nothing
 * inline and nothing evaluated, so markup from outside can never become code.
 */
export function contentPolicy(env: Record<string, string>): Plugin {
  const scripts = [env.VITE_CONSENT_SCRIPT, env.VITE_AD_SCRIPT].filter(Boolean).map((address) => new URL(address!).origin);
  const policy = [
    "default-src *",
    `script-src ${["'self'", ...scripts].join(" ")}`,
    // A picture that the user has picked is read from such an address.
    "connect-src * data: blob:",
    "style-src * 'unsafe-inline'",
    "img-src * data: blob: content:",
    "media-src * data: blob:",
    "font-src * data:",
    "worker-src 'self' blob:",
    "object-src 'none'",
    // Drawing a part of the document into a picture finds the fonts through a base address.
    "base-uri 'self'",
  ].join("; ");
  return {
    name: "content-policy",
    transformIndexHtml: () => [
      { tag: "meta", attrs: { "http-equiv": "Content-Security-Policy", content: policy }, injectTo: "head-prepend" },
    ],
  };
}
