export interface FocusedField {
  windowHeight: number;
  statusBar: number;
  keyboard: number;
  /** Where the field stands now, and by how much its form is moved already. */
  top: number;
  moved: number;
}

/**
 * How far to move a form down (up when negative) so that the field's frame, 56px high and beginning 2px above the field,
 * stands midway between the status bar and the keyboard.
 */
export function centreField({ windowHeight, statusBar, keyboard, top, moved }: FocusedField): number {
  const middle = (windowHeight - statusBar - keyboard) / 2;
  const atRest = top - moved - 2 - statusBar;
  return middle - atRest - 28;
}
