import { attempt } from "../../app/reports/attempt";

/** As many as a window shows under the header. */
const AT_ONCE = 2;

/** Draws the first sections at once and each of the others in a task of its own, so that the screen never stands still. */
export class SectionQueue<Section> {
  readonly #draw: (section: Section) => void;
  readonly #waiting = new Set<Section>();
  #timer?: ReturnType<typeof setTimeout>;

  constructor(draw: (section: Section) => void) {
    this.#draw = draw;
  }

  add(sections: Section[]): void {
    for (const section of sections) this.#waiting.add(section);
    this.#run(sections.slice(0, AT_ONCE));
  }

  clear(): void {
    this.#waiting.clear();
  }

  #run(sections: Section[]): void {
    for (const section of sections) {
      this.#waiting.delete(section);
      attempt(() => this.#draw(section));
    }
    clearTimeout(this.#timer);
    if (!this.#waiting.size) return;
    // After a frame, or the browser would lay all of them out in one.
    requestAnimationFrame(() => {
      clearTimeout(this.#timer);
      this.#timer = setTimeout(() => this.#run([...this.#waiting].slice(0, 1)));
    });
  }
}
