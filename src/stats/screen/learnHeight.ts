/**
 * Has a section laid out for one frame, wherever it is, so that the browser remembers its true height. With a guessed or
 * an outdated one, the page would jump under the finger when the section comes near.
 */
export function learnHeight(block: HTMLElement | undefined): void {
  const section = block?.closest(".userStats--contentItem");
  section?.classList.add("measuring");
  requestAnimationFrame(() => requestAnimationFrame(() => section?.classList.remove("measuring")));
}
