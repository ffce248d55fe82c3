/** Sums a choice up under its row on the settings screen, which may lie behind the page where the user has made it. */
export function writeSubtitle(row: string, text: string): void {
  for (const subtitle of document.querySelectorAll(`.settingsSubtitle--${row}`)) subtitle.textContent = text;
}
