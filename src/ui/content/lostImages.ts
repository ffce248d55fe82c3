import "./lostImages.css";

const tries = new WeakMap<HTMLImageElement, number>();

/**
 * Images that are lost on the way stay out of sight, and are asked for again: after ever longer pauses, and once there is a
 * connection.
 */
export function followLostImages(): void {
  document.addEventListener("error", ({ target }) => target instanceof HTMLImageElement && noteLost(target), true);
  addEventListener("online", () => document.querySelectorAll<HTMLImageElement>("img.isLost").forEach(askAgain));
}

function noteLost(image: HTMLImageElement): void {
  const count = (tries.get(image) ?? 0) + 1;
  tries.set(image, count);
  image.classList.add("isLost");
  image.addEventListener("load", showAgain, { once: true });
  setTimeout(askAgain, 1000 * 2 ** count, image);
}

function askAgain(image: HTMLImageElement): void {
  if (image.isConnected && image.matches(".isLost")) image.setAttribute("src", image.src);
}

function showAgain(this: HTMLImageElement): void {
  this.classList.remove("isLost");
}
