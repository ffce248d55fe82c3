export interface Picture {
  /** File below `./img/`; wins over `image`. */
  icon?: string;
  image?: string;
  /** Width in pixels at which it is drawn, which may be more than its place shows. */
  iconSize?: number;
  iconHeight?: number;
  iconBackground?: string;
  imageBorderRadius?: number;
}

/** A row's picture as an inline style, or nothing without one. A picture that doesn't load leaves its ground. */
export function pictureStyle(picture: Picture): string | undefined {
  const address = picture.icon ? `./img/${picture.icon}` : picture.image;
  if (!address) return undefined;
  const pixels = { "background-size": picture.iconSize, height: picture.iconHeight, "border-radius": picture.imageBorderRadius };
  return [
    background(address),
    picture.iconBackground && `background-color: ${picture.iconBackground}`,
    ...Object.entries(pixels).map(([name, value]) => value && `${name}: ${value}px`),
  ]
    .filter(Boolean)
    .join("; ");
}

export const background = (address: string): string => `background-image: url(${JSON.stringify(address)})`;

/** A colour that the service sends without "#", fit to go into a style; anything else is no colour. */
export const hexColor = (digits = ""): string => (/^([\da-f]{3}){1,2}$/i.test(digits) ? digits : "");
