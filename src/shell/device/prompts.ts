/*
 * Decides when to put three things before the user: the request for a rating, the summary of the
 * past year, and the closing of links to paid films on iOS. The limits themselves are pure
 * functions in promptRules; the code here feeds them from storage and the clock, acts on the
 * result and writes back what the next start needs. Stored values are read as numbers, with 0
 * standing for nothing stored.
 */
import { action, steps } from "../../app/actions/action";
import { setTap } from "../../app/actions/dispatch";
import { ask } from "../../app/api/ask";
import { isRecord, recordOf, toFlag } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { html } from "../../app/templates/markup";
import { isAndroid, isBrowser, isIos, platform } from "../../platform";
import { settings } from "../../settings";
import { actions } from "../../ui/actions";
import { longHeader } from "../../ui/overlays/dialog";
import { tell } from "../../ui/overlays/tell";
import type { AppleVod } from "../endpoints";
import { hasHistory, isRatingDue, isRestricted, type RatingMemory, summarySeason } from "./promptRules";

const members = {
  /** Links to paid on-demand films must not open (iOS). */
  vodAppleMessage: false,

  /** Asks for a rating in the store when the user has been around for a while, or always when forced. */
  ratingApp(force = false, store = 1): void {
    // Forcing skips the waiting times only; the answer is still recorded and so delays the next
    // unforced request.
    if (!force && !isRatingDue(ratingMemory(), mirvela.time())) return;
    const { review } = platform;
    // Without the platform's own review request, the app's dialog asks instead.
    if (!review?.isAvailable()) {
      askForRating(store);
      return;
    }
    review.request((answer) => {
      // Counts as "later", since whether the user rated isn't known here. On iOS any answer but
      // "shown" records nothing, so the request stays due.
      if (!isIos || answer === "shown") mirvela.ratingAppShown(false, true);
    });
  },

  /** Records an answer to the rating prompt; without `later` it is the last one. */
  ratingAppShown(rated = false, later = false): void {
    mirvela.setData("ratingAppShownDate", mirvela.time());
    mirvela.setData("ratingAppShownTrue", rated ? 1 : 0);
    // The 1 added here sets the next reminder: put off at start 10, it stores 11, and isRatingDue
    // wants more than 2 starts beyond that, so start 14 is the first. A final answer stores 0,
    // which is never due again.
    mirvela.setData("ratingAppShownRememberLater", later ? stored("openTimes") + 1 : 0);
    // Grows with every answer; at 4 isRatingDue stops asking, even after "later".
    mirvela.setData("ratingAppShownRememberLaterTimes", stored("ratingAppShownRememberLaterTimes") + 1);
    mirvela.setData("ratingAppShownVersion", 2);
  },

  goToAppStore(store = 1): void {
    const { review } = platform;
    // On Android the in-app review serves store 1 only; other stores, browsers and platforms
    // without a review service get the web page.
    if (isBrowser || !review || (isAndroid && store !== 1)) mirvela.openUrl(settings.storePage);
    else if (review.isAvailable()) review.request(() => {});
    else review.openStorePage?.();
  },

  canShowYearStats(): { year: number } | false {
    return summarySeason(new Date());
  },

  /** Offers the summary of the past year: once in a dialog, and for the whole season in the left menu. */
  showYearStats(force = false): void {
    const { user } = mirvela;
    // Out of season, forcing takes the current year, so the summary is again that of the year
    // before.
    const season = mirvela.canShowYearStats() || (force && { year: new Date().getFullYear() });
    if (!user || mirvela.withoutAccount || !season) return;
    // An unknown registration date is read as now, which gives no history and therefore no offer.
    if (!hasHistory(user.registrationDate?.unix ?? mirvela.time(), mirvela.time())) return;
    // The season carries the year it falls in: on 10 January 2027 the summary is that of 2026.
    const year = season.year - 1;
    const open = action("mirvela.loadPage", "user_stats", "user_stats--", { userId: user.id, year });
    // Compares with the last year that was dealt with, so the dialog returns for the next summary
    // without any reset.
    if (stored("showYearStatsDialog") !== year) {
      // Attached to both buttons and to closing, so that any way out of the dialog marks this year
      // as seen.
      const remember = action("mirvela.setShowYearStatsDialog", year);
      actions.dialog({
        header: longHeader(`¡Tu Resumen del ${year} ya está disponible!`),
        text: html`🎥✨ Explora cómo disfrutaste del cine y las series este ${year} y prepárate para más historias en ${year + 1} 🌟🍿`,
        buttons: [
          { text: "Cerrar", function: steps(action("actions.closeDialog"), remember) },
          { text: "Ver resumen", function: steps(open, remember) },
        ],
        width: innerWidth < 400 ? innerWidth - 20 : 380,
        height: 252,
        onClose: remember,
      });
    }
    // The left menu must be in the document by now; without the row the next line throws.
    const row = yearRow()!;
    row.style.display = "";
    row.querySelector(".leftMenuText")!.textContent = `Resumen ${year}`;
    setTap(row, steps(action("mirvela.leftMenu", false), open));
  },

  setShowYearStatsDialog(year: number): void {
    mirvela.setData("showYearStatsDialog", year);
  },

  /** Asks the service whether links to paid films may open on iOS; until it answers they may not. */
  checkVodAppleMessage(): void {
    // Set before the request goes out, so links are closed on iOS while it runs, and stay so if
    // the answer isn't a record.
    mirvela.vodAppleMessage = isIos;
    if (!isIos) return;
    ask({
      name: "apple_vod",
      version: "v1",
      vars: { allowAnonymous: true },
      done({ result }) {
        if (!isRecord(result)) return;
        const now = mirvela.time();
        // For this user isRestricted closes the links whatever the service answers.
        const isDebugger = Number(mirvela.user?.id) === settings.debuggerId;
        const { restricted, decidedNow } = isRestricted(stored("vodAppleMessage"), now, rightAppleVod(result), isDebugger);
        // Written only when the decision is new, so the two weeks run from the confirmation and
        // aren't extended by later starts. Storing null reads back as 0, which makes the next
        // check decide afresh.
        if (decidedNow) mirvela.setData("vodAppleMessage", restricted ? now : null);
        mirvela.vodAppleMessage = restricted;
        if (restricted) mirvela.vodAppleMessageAdmin();
      },
    });
  },

  vodAppleMessageAdmin(): void {
    if (!mirvela.isAdmin()) return;
    tell("vodAppleMessage", html`Enlaces desactivados en iOS.`, 2);
  },

  /** What a tap on a closed link does. */
  showVodAppleMessage(): void {},
};

const rightAppleVod = recordOf<AppleVod>({ active: toFlag, forceDisableLocal: toFlag });
/**
 * Missing, null and non-numeric values all become 0, the value that the prompt rules take as
 * "never happened".
 */
const stored = (key: string): number => Number(mirvela.getData(key, 0)) || 0;

const ratingMemory = (): RatingMemory => ({
  installationDate: stored("installationDate"),
  openTimes: stored("openTimes"),
  ratingAppShownDate: stored("ratingAppShownDate"),
  ratingAppShownRememberLater: stored("ratingAppShownRememberLater"),
  ratingAppShownRememberLaterTimes: stored("ratingAppShownRememberLaterTimes"),
  ratingAppShownVersion: stored("ratingAppShownVersion"),
});

function askForRating(store: number): void {
  const shop = isIos ? "la App Store" : "Google Play";
  // The values become the arguments of ratingAppShown: true is rated, false is refused for good,
  // and false with true is put off.
  const answer = (...values: boolean[]) => steps(action("actions.closeDialog"), action("mirvela.ratingAppShown", ...values));
  const isWide = innerWidth > 360;
  actions.dialog({
    header: longHeader(`Valorar App en ${shop}`),
    text: html`Si te gusta Mirvela, valórarnos en ${shop}.`,
    buttons: [
      { text: "Valorar ahora", function: steps(answer(true), action("mirvela.goToAppStore", store)) },
      { text: "No volver a preguntar", function: answer(false) },
      { text: "Recordar más tarde", function: answer(false, true) },
    ],
    buttonsInNewLine: true,
    width: isWide ? 300 : 280,
    height: isWide ? 252 : 280,
    onClose: action("mirvela.ratingAppShown", false, true),
  });
}

export type Prompts = typeof members;
Object.assign(mirvela, members);

const yearRow = () => document.querySelector<HTMLElement>(".leftMenu--yearStats");

// Hides the row that showYearStats revealed for the user who leaves; a later call of it can bring
// the row back.
mirvela.onLogout.yearStats = () => {
  // A session that is refused at the start ends before the menu is there.
  yearRow()?.style.setProperty("display", "none");
};
