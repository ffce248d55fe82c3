/*
 * Prepares the highlighted titles for their template, keeps the line about the next episode
 * current, and moves the strip of slides. A `Carousel` stands still until `play(true)`, and needs
 * `play(false)` before it is dropped, or its interval would run on. Autoplay, focus and dragging
 * all settle through `#show`, which sets `#current`, moves the strip, marks the dot and fetches
 * covers.
 */
import { action, thisElement } from "../../app/actions/action";
import { setTap } from "../../app/actions/dispatch";
import { toList } from "../../app/api/door";
import { reducedMotion, standardEasing } from "../../app/frame/animate";
import { mirvela } from "../../app/mirvela";
import { everywhere } from "../../app/pages/onPage";
import { fichasJs } from "../../titles/fichasJs";
import { rightFicha } from "../../titles/rightRecords";
import { dropTap, followPointer, type Pointer, SpeedSamples } from "../../ui/touch/gesture";
import "./carousel.css";
import { dragged, type Slides, slideAfter, supText } from "./homeRules";
import type { HighlightedItem } from "./records";

const AUTOPLAY = 10_000;

/** What `home_carousel` draws of each highlighted title; the titles go into the caches. */
export function highlights(answer: HighlightedItem[] | undefined) {
  // Entries without a title or a usable id go first, because the steps below read `ficha` unasked.
  const items = toList(answer).filter(({ ficha }) => ficha && rightFicha(ficha).id);
  fichasJs.setFichasData(items.map(({ ficha }) => ficha));
  // An episode is cached with the id of its title added; titles without an episode add nothing.
  fichasJs.setEpisodesData(items.flatMap(({ ficha }) => (ficha.episode ? { ...ficha.episode, fichaId: ficha.id } : [])));
  return items.map((item) => {
    const { id, title, cover, episode, availableIn = [] } = item.ficha;
    // Of three offers with one hidden, two are drawn and `availableHaveHidden` is true. With all
    // three hidden `offers` is empty, yet `hasOffers` stays true.
    const offers = availableIn.filter(({ user }) => !user.hide);
    return {
      id,
      title,
      offers,
      supText: supText(item),
      isNextEpisode: item.type === "episode_pending",
      cover: mirvela.coverSize(cover, "auto"),
      episodeId: episode?.id ?? false,
      hasOffers: availableIn.length > 0,
      availableHaveHidden: offers.length < availableIn.length,
    };
  });
}

fichasJs.onNextEpisode.home = (titleId, title) => {
  for (const line of everywhere(`.homeHeaderNext--${titleId}`)) {
    line.textContent = title ? supText({ type: "episode_pending", ficha: title }) : "";
    const mark = line.closest(".homeHeaderItem")!.querySelector(".homeHeaderMark")!;
    // The tap carries the episode's id, so it has to be set anew along with the text.
    if (title?.episode) setTap(mark, action("fichasJs.changeMarkedMenu", thisElement, titleId, true, title.episode.id));
  }
};

/** The highlighted titles at the top of home, which follow the finger and go on by themselves. */
export class Carousel {
  readonly #strip: HTMLElement;
  readonly #dots: Element[];
  #current = 0;
  #timer: ReturnType<typeof setInterval> | undefined;
  #isPlaying = false;

  constructor(element: HTMLElement) {
    this.#strip = element.firstElementChild as HTMLElement;
    this.#dots = [...element.querySelectorAll(".homeHeaderDots > *")];
    // Passive, since `#drag` prevents nothing at the touch itself, only in later moves.
    element.addEventListener("touchstart", (event) => this.#drag(event), { passive: true });
    element.addEventListener("mousedown", (event) => this.#drag(event));
    // The keyboard reaches slides that are out of view.
    element.addEventListener("focusin", ({ target }) => {
      // Focus that a click gives to a link or button doesn't usually match `:focus-visible`, so
      // the strip stays where it is.
      const slide = (target as Element).matches(":focus-visible") && (target as Element).closest(".homeHeaderItem");
      if (slide) this.#show([...this.#strip.children].indexOf(slide));
    });
    // The first cover has the connection to itself.
    this.#strip.querySelector("img")?.addEventListener("load", () => this.#fetchNearCovers());
  }

  /** It plays only while its page is in front. */
  play(on: boolean): void {
    this.#isPlaying = on;
    this.#wait();
  }

  /** The time until the next slide starts anew. */
  #wait(): void {
    // Clearing first keeps it to one interval, however often this is called.
    clearInterval(this.#timer);
    if (!this.#isPlaying || this.#dots.length < 2 || reducedMotion()) return;
    // The remainder leads from the last slide to the first: with three dots, 2 is followed by 0.
    this.#timer = setInterval(() => this.#show((this.#current + 1) % this.#dots.length), AUTOPLAY);
  }

  get #slides(): Slides {
    return { current: this.#current, total: this.#dots.length, width: innerWidth };
  }

  #show(position: number): void {
    // Set before `#move`, which works out the strip's place from it.
    this.#current = position;
    this.#move(0, reducedMotion() ? "none" : `transform 0.2s ${standardEasing}`);
    for (const [i, dot] of this.#dots.entries()) dot.classList.toggle("active", i === position);
    this.#fetchNearCovers();
  }

  #move(offset: number, transition: string): void {
    // On slide 2 with an offset of -30 this gives -200% less 30px. The percentage is of the
    // strip's own width, so a slide stays in place when the window changes size.
    Object.assign(this.#strip.style, { transition, transform: `translateX(calc(${-100 * this.#current}% + ${offset}px))` });
  }

  #fetchNearCovers(): void {
    // Covers up to the one after the current slide: on slide 0 the first two, on slide 2 the first
    // four. Earlier ones are included because focus can jump over slides.
    for (const slide of [...this.#strip.children].slice(0, this.#current + 2)) {
      const cover = slide.querySelector("img");
      // An image without the attribute has an empty `src`, so a cover that is already set isn't
      // set again.
      if (cover && !cover.src) cover.src = cover.dataset.src ?? "";
    }
  }

  #drag(start: Pointer): void {
    if (this.#dots.length < 2) return;
    // Autoplay rests during the gesture; both `end` and `cancel` must go through `rest`, which
    // starts it again.
    clearInterval(this.#timer);
    const samples = new SpeedSamples();
    let [startX, x] = [mirvela.pageX(start), 0];
    // Undefined until the direction is clear, then fixed for the rest of the gesture.
    let isOwn: boolean | undefined;
    const rest = (position: number) => {
      this.#show(position);
      this.#wait();
    };
    followPointer(start, {
      move: (event) => {
        x = mirvela.pageX(event);
        if (isOwn === undefined) {
          const [across, along] = [Math.abs(x - startX), Math.abs(mirvela.pageY(event) - mirvela.pageY(start))];
          // A mouse trembles while it clicks; the browser keeps that of a finger to itself.
          if (event.type === "mousemove" && across + along < 5) return;
          // 12 across and 5 along make it a drag, as 12 > 10; 12 across and 7 along leave it to
          // the page.
          isOwn = across > 2 * along && !mirvela.leftRightMenuPrioritized();
          // Counting from here keeps the strip from jumping by the way already covered.
          startX = x;
        }
        if (!isOwn) return;
        // Once the browser has begun to scroll, its touch moves can no longer be cancelled.
        if (event.cancelable) event.preventDefault();
        samples.add(x, event);
        this.#move(dragged(this.#slides, startX, x), "none");
      },
      end: (event) => {
        if (isOwn) dropTap(event);
        // A gesture that never became a drag settles on the current slide, whatever its distance.
        rest(isOwn ? slideAfter(this.#slides, x - startX, samples.speed(event)) : this.#current);
      },
      cancel: () => rest(this.#current),
    });
  }
}
