let press = Promise.resolve();
let end = () => {};

function begin(): void {
  end();
  press = new Promise((resolve) => {
    end = resolve;
  });
}
addEventListener("mousedown", begin, true);
// A drag and a context menu may keep the `mouseup` to themselves.
for (const type of ["mouseup", "dragend", "contextmenu"]) addEventListener(type, () => setTimeout(end), true);

/**
 * Runs a step once the press in progress, if there is one, has become a click. A tap beside a field takes the focus from it
 * first, and would miss what moves at once.
 */
export const afterPress = (step: () => void): void => void press.then(step);
