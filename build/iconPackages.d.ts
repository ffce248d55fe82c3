/**
 * Gives the compiler the signatures of two packages that make fonts.
 */
declare module "svg2ttf" {
  export default function svg2ttf(svgFont: string, options?: { ts?: number }): { buffer: Uint8Array };
}
declare module "wawoff2" {
  export function compress(font: Uint8Array): Promise<Uint8Array>;
}
