import { mirvela } from "../mirvela";

/** Addresses come from the service, which leaves out the images it does not have. */
type Address = unknown;

const members = {
  posterSize(address: Address, size: number | string): string {
    return resizePoster(address, `/c/${size}/`);
  },

  posterCC(address: Address): string {
    return resizePoster(address, "/cc/100/");
  },

  coverSize(address: Address, size: "full" | "700" | "auto"): string {
    const fitting = size === "auto" ? coverFor(mirvela.window.width, devicePixelRatio) : size;
    return resize(address, /\/cv\/(?:full|700)\//, `/cv/${fitting}/`, "Mirvela: Cover is not string");
  },

  seasonSize(address: Address, size: number | string): string {
    return resize(address, /\/season\/(?:100|200)\//, `/season/${size}/`, "Mirvela: Season image is not string");
  },

  personSize(address: Address, size: number | string): string {
    return resize(address, /\/p\/(?:100|200|400)\//, `/p/${size}/`, "Mirvela: Image is not string");
  },
};

export type Images = typeof members;
Object.assign(mirvela, members);

const resizePoster = (address: Address, wanted: string): string =>
  resize(address, /\/cc?\/(?:100|200|400)\//, wanted, "Mirvela: Poster is not string");

/** The size is a segment of the image's path; only the first one is meant. */
function resize(address: Address, segment: RegExp, wanted: string, complaint: string): string {
  if (typeof address === "string") return address.replace(segment, wanted);
  console.log(complaint, address);
  return "";
}

/** The smaller cover is enough for narrow screens, the more so the fewer pixels they have. */
export function coverFor(width: number, pixelRatio: number): "full" | "700" {
  const enoughUpTo = pixelRatio > 2 ? 340 : pixelRatio > 1 ? 360 : 700;
  return width < enoughUpTo ? "700" : "full";
}
