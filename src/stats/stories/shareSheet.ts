/*
 * Opens a sheet in which a user looks through story cards, picks a colour and a filter, and shares
 * the chosen card as a picture. openShareSheet builds the sheet and keeps it in a module variable;
 * the functions of userStatsShare, put into the scope for markup to call, pass taps on to the
 * sheet which that variable holds. Card, colour and filter live in one options object, and both
 * previews and pictures are drawn from it through the same method. A new colour or filter redraws
 * the previews, while going to another card just shifts the strip.
 */
import { addToScope } from "../../app/actions/scope";
import { dom } from "../../app/frame/dom";
import { sharePicture } from "../../app/media/capture";
import { mirvela } from "../../app/mirvela";
import { html } from "../../app/templates/markup";
import type { PageIndex } from "../../app/types";
import { clamp } from "../../app/values/numbers";
import { platform } from "../../platform";
import { settings } from "../../settings";
import { actions } from "../../ui/actions";
import { tell } from "../../ui/overlays/tell";
import { SimpleEvent } from "../../ui/touch/simpleEvent";
import type { Only, YearStats } from "../records";
import { kindChoices } from "../sections/texts";
import { InstagramStory } from "./instagramStory";
import "./shareSheet.css";
import { instagramStories, type StoryKind } from "./stories";
import { shareMessage } from "./storyTexts";
import { instagramStoryColors, type StoryColor } from "./themes";

/**
 * The sheet writes the user's choices into the caller's object instead of a copy.
 */
export interface ShareOptions {
  only: Only;
  /** Lasts from one opening of the sheet to the next. */
  color: StoryColor;
  /** Of the chosen card. */
  index: number;
}

/** A story's own size, the gap between two cards, and what the rest of the sheet and the phone's bars take, in px. */
const STORY = { width: 1080, height: 1920 };
const GAP = 32;
const REST_OF_SHEET = 330;

/** The open sheet. */
class ShareSheet {
  readonly element: HTMLElement;
  readonly #stats: YearStats;
  readonly #options: ShareOptions;
  readonly #page: PageIndex;
  readonly #stories: StoryKind[];
  readonly #strip: HTMLElement;
  readonly #gesture: SimpleEvent;
  /** Cards are smaller in a low window, so that the buttons below them stay in sight. */
  readonly #scale = clamp((innerHeight - REST_OF_SHEET) / STORY.height, 0.125, 0.2);
  /**
   * From one card's left edge to the next. In a window 650 px high the scale is 320 / 1920, so a
   * card is 180 px wide and a step is 212; from 714 px on the scale stays at 0.2 and a step is
   * 248.
   */
  readonly #step = STORY.width * this.#scale + GAP;
  #renders = 0;

  constructor(stats: YearStats, options: ShareOptions, page: PageIndex) {
    this.#stats = stats;
    // Filter and card start afresh at each opening. The colour is left alone, which is how it
    // outlasts the sheet.
    this.#options = Object.assign(options, { only: false, index: 0 });
    this.#page = page;
    this.#stories = instagramStories(stats);
    const values = {
      stories: this.#stories,
      colors: instagramStoryColors,
      color: options.color,
      kindChoices,
      scale: this.#scale,
    };
    const body = mirvela.component("user_stats_share", values, false);
    actions.actionSheet({ title: "Compartir resumen", icon: "share", html: body, darkenApp: true, topZone: 0.05 });
    // The new sheet is found as the last one in the document, so this has to come right after the
    // call that adds it.
    this.element = document.querySelector(".actionSheets > :last-child")!;
    this.#strip = this.element.querySelector(".userStatsShare--strip")!;
    this.#gesture = new SimpleEvent(this.#strip);
    // The strip moves left from 0, so the offsets are negative: eight cards with a step of 248
    // reach from -1736 to 0.
    this.#gesture.horizontal({ min: -this.#step * (this.#stories.length - 1), max: 0, size: this.#step }, (_, info) => {
      this.#strip.classList.toggle("dragged", info.type !== "end");
      if (info.type === "move") this.#strip.style.transform = `translateX(${info.diffX}px)`;
      // goToX counts cards from the present one, and goIndex keeps the sum within the strip.
      if (info.type === "end") this.goIndex(this.#options.index + info.goToX);
    });
    // The card is set before the drawing starts, since renderAll orders its work by the distance
    // from it.
    this.goIndex(0);
    void this.renderAll();
  }

  goIndex(wanted: number): void {
    const index = clamp(wanted, 0, this.#stories.length - 1);
    this.#options.index = index;
    // The gesture's own offset has to agree with the transform below, because a drag places the
    // strip by the gesture's diffX; otherwise the next drag would start from another card.
    this.#gesture.diffX = -this.#step * index;
    this.#strip.style.transform = `translateX(${-this.#step * index}px)`;
    press(this.#strip.children[index]!);
  }

  choose(button: Element, choice: Partial<ShareOptions>): void {
    press(button);
    Object.assign(this.#options, choice);
    void this.renderAll();
  }

  /** The previews are the stories themselves, made small. The chosen one comes at once, then one in each frame, nearest first. */
  async renderAll(): Promise<void> {
    // Each call takes a new number. An older call that is still waiting for a frame finds the
    // number changed and stops, so previews of an earlier choice cannot overwrite newer ones.
    const render = ++this.#renders;
    const distance = (index: number) => Math.abs(index - this.#options.index);
    // Of two cards equally far away the left one comes first, as the sort is stable: from index 2
    // of five the order is 2, 1, 3, 0, 4.
    for (const index of [...this.#stories.keys()].sort((one, other) => distance(one) - distance(other))) {
      if (render !== this.#renders) return;
      this.#strip.children[index]!.firstElementChild!.replaceChildren(this.#story(index).element());
      await new Promise(requestAnimationFrame);
    }
  }

  async shareSystem(): Promise<void> {
    const picture = await this.#make((story) => story.capture());
    // Without a picture nothing is shared; #make has already told the user.
    if (picture) await sharePicture({ message: shareMessage(this.#stats, mirvela.mainDomain), subject: "", files: [picture] });
  }

  async shareInstagramStory(): Promise<void> {
    // Platforms that cannot hand a story to Instagram get the system's share dialog with one whole
    // picture.
    if (!platform.share?.instagramStory) return this.shareSystem();
    // The content and its ground go as two pictures; if either fails, neither is sent.
    const pictures = await this.#make((story) => Promise.all([story.capture(true), story.background()]));
    if (!pictures) return;
    const [stickerImage, backgroundImage] = pictures;
    await platform.share.instagramStory({ appId: settings.facebookAppId, stickerImage, backgroundImage }).catch(console.error);
  }

  #story(index: number): InstagramStory {
    const { only, color } = this.#options;
    const theme = instagramStoryColors[color];
    return new InstagramStory(this.#stories[index]!.draw({ stats: this.#stats, only, dark: theme.dark }), theme);
  }

  /** Makes pictures of the chosen story under the page's loading bar; answers nothing when that fails. */
  async #make<Pictures>(draw: (story: InstagramStory) => Promise<Pictures>): Promise<Pictures | undefined> {
    // Built before the wait, so a choice made while the bar appears does not change the picture
    // under way.
    const story = this.#story(this.#options.index);
    this.#showBusy(true);
    // The bar has to be on screen before the drawing takes all the time there is.
    await mirvela.sleep(50);
    try {
      // The await matters: a promise returned without it would fail outside this try, and the bar
      // would go before the picture is done.
      return await draw(story);
    } catch (error) {
      console.error(error);
      tell("storyNotCaptured", html`No se ha podido crear la imagen`, 5000);
    } finally {
      this.#showBusy(false);
    }
  }

  /** The sheet may cover the page's bar, so its buttons tell too. */
  #showBusy(isBusy: boolean): void {
    mirvela.linearLoading(isBusy, this.#page);
    this.element.querySelector(".userStatsShare--button")!.classList.toggle("disable", isBusy);
  }
}

/**
 * Keeps one button of a row pressed, for the eye and for screen readers alike. Cards, swatches and
 * chips all use it, so a row's buttons must be siblings.
 */
function press(button: Element): void {
  dom(button).siblings(false, true).removeClass("active").setAttribute("aria-pressed", "false");
  dom(button).addClass("active").setAttribute("aria-pressed", "true");
}

let sheet: ShareSheet | undefined;

export function openShareSheet(stats: YearStats, options: ShareOptions, page: PageIndex): void {
  sheet = new ShareSheet(stats, options, page);
}

export function closeShareSheet(): void {
  // A sheet that is already hidden or out of the document is not hidden again, as the call names
  // no sheet and could meet another one.
  if (sheet?.element.matches(".actionSheets > :not(.hide)")) actions.actionSheetHide();
  sheet = undefined;
}

/**
 * The sheet is looked up at the time of the call, so a late tap after closing does nothing.
 */
const userStatsShare = {
  shareGoIndex: (index: number): void => sheet?.goIndex(index),
  shareSetColor: (swatch: Element, color: StoryColor): void => sheet?.choose(swatch, { color }),
  shareSetType: (chip: Element, only: Only): void => sheet?.choose(chip, { only }),
  shareSystem: (): void => void sheet?.shareSystem(),
  shareInstagramStory: (): void => void sheet?.shareInstagramStory(),
};

addToScope({ userStatsShare });
declare module "../../app/actions/scope" {
  interface Scope {
    userStatsShare: typeof userStatsShare;
  }
}
