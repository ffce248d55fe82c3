/** The section of home with what is on TV of the user's own titles. */
import { action } from "../../app/actions/action";
import { ask } from "../../app/api/ask";
import { listOf, required, toText } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import { openPages, pageData } from "../../app/pages/pageData";
import type { Markup } from "../../app/templates/markup";
import type { PageIndex } from "../../app/types";
import { allTypeMarked, typeMarkedRows } from "../../filters/engine/typeMarked";
import { episodeLabel } from "../../titles/marks/episodeRules";
import { markName } from "../../titles/marks/markKinds";
import { withOwnChanges } from "../../titles/marks/ownChanges";
import { actions } from "../../ui/actions";
import { dayNumber, renewNextDay } from "../nextDay";
import { broadcastNotes, broadcastProgress, rightBroadcast } from "../whatsOn/tv/broadcastRules";
import { keepBroadcastTitles } from "../whatsOn/tv/broadcastTitles";
import type { TvBroadcast, UpcomingBroadcasts } from "../whatsOn/tv/records";
import { toggled, tvColumns } from "./homeRules";
import type { HomeData, TvChoice } from "./records";
import "./tvStrip.css";

const sectionOf = (index: PageIndex = mirvela.currentPageData.index) => onPage(index, ".homeSection--tv");

const columnsNow = (): number => tvColumns(mirvela.window.width - mirvela.safeArea.left - mirvela.safeArea.right);

const dayLabel = ({ day }: UpcomingBroadcasts): string => (day ? `${day.nowDiff} (${day.weekday})` : "");

/** What is chosen in an open menu is saved when that closes. */
const hasUnsavedMarks = ({ chosen, asked }: Pick<HomeData["tvFichas"], "chosen" | "asked">): boolean =>
  mirvela.isDifferent(chosen.typeMarked, asked.typeMarked);

export function tvSection(index: PageIndex, answer: UpcomingBroadcasts): Markup {
  const today = { typeMarked: listOf(toText)(answer.userSettings?.typeMarked), day: dayNumber() };
  const data = pageData("home", index)!;
  const { chosen, asked } = data.tvFichas ?? { chosen: today, asked: today };
  data.tvFichas = {
    chosen: hasUnsavedMarks({ chosen, asked }) ? { ...today, typeMarked: chosen.typeMarked } : today,
    asked: today,
    shown: today,
  };
  renewNextDay(index, showToday);
  const empty = "No hemos encontrado próximas emisiones de ninguna de tus series y películas";
  return mirvela.component("home_tv", { day: dayLabel(answer), cards: cardsOf(answer, empty) }, false);
}

/** All of a day's cards are drawn, also the folded ones, so that they follow the marks that the user gives meanwhile. */
function cardsOf({ upcomingTvBroadcasts }: UpcomingBroadcasts, empty: string): Markup {
  const broadcasts = listOf(rightBroadcast)(upcomingTvBroadcasts).filter(({ ficha }) => ficha);
  keepBroadcastTitles(broadcasts);
  // Folded from the start, or a keen user's hundred cards would all be laid out once.
  const shown = 2 * columnsNow();
  const tvFichas = broadcasts.map((broadcast, i) => ({ ...cardOf(broadcast), isFolded: i >= shown }));
  return mirvela.component("fichas_tv_body", { tvFichas, empty }, false);
}

function cardOf(broadcast: TvBroadcast) {
  const { episode: listed, title, poster, user } = withOwnChanges(broadcast.ficha!);
  const episode = listed && withOwnChanges(listed, "episode");
  const label = episode && episodeLabel(episode);
  const notes = broadcastNotes(broadcast.premiere, episode?.user?.pending);
  return {
    ...broadcast,
    episode,
    label,
    poster: mirvela.posterSize(poster, 100),
    mark: user?.marked || "null",
    markName: markName(user?.marked),
    hint: `${broadcast.channel?.name} | ${notes}${episode ? `${label} ${episode.name}` : title}`,
  };
}

/** Two rows of cards, and a button for the others. */
export function homeTvFichasSize(index?: PageIndex): void {
  const strip = sectionOf(index)?.querySelector<HTMLElement>(".homeContent--tvFichas");
  if (!strip) return;
  const columns = columnsNow();
  const cards = strip.querySelectorAll<HTMLElement>(".tvFichas");
  const folded = cards.length - 2 * columns;
  const isExpanded = strip.classList.contains("shown");
  strip.style.setProperty("--columns", String(columns));
  for (const [i, card] of cards.entries()) card.hidden = !isExpanded && i >= 2 * columns;
  const more = strip.nextElementSibling as HTMLElement;
  more.hidden = folded <= 0;
  more.firstElementChild!.textContent = isExpanded ? "Ver menos" : `Ver más (${folded})`;
}

/** Shows how far each broadcast has come. */
export function homeTvFichasStatus(index?: PageIndex): void {
  for (const line of sectionOf(index)?.querySelectorAll(".tvFichasTimeline") ?? []) {
    const read = (name: string) => Number(line.getAttribute(name));
    const { percent, finalized } = broadcastProgress(
      { start: read("start"), end: read("end"), offset: read("offset") },
      mirvela.time(),
    );
    line.closest(".tvFichas")!.classList.toggle("finalized", finalized);
    line.classList.toggle("finalized", !percent);
    (line.firstElementChild as HTMLElement).style.width = `${percent}%`;
  }
}

/** The choice whose marks are being saved. Whatever ends that call has to save them, too. */
let saving: TvChoice | undefined;

/** Tells every home page which marks the user has now: one that he has opened since has brought those of before. */
function spreadMarks(choice: TvChoice): void {
  for (const { data } of openPages("home")) {
    const its = data.tvFichas;
    if (!its) continue;
    if (!hasUnsavedMarks(its)) its.chosen = { ...its.chosen, typeMarked: choice.typeMarked };
    its.asked = choice;
  }
}

/** Draws the answer to a choice of that page on every home that waits for it; one on another day keeps that. */
function drawChoice(index: PageIndex, choice: TvChoice, answer: UpcomingBroadcasts, today: number): void {
  for (const { index: each, data } of openPages("home")) {
    const its = data.tvFichas;
    const section = sectionOf(each);
    // After a reload the section shows today again.
    if (!section || its?.asked !== choice) continue;
    if (each !== index && its.shown.day !== choice.day) {
      its.shown = { ...its.shown, typeMarked: choice.typeMarked };
      // Due at once: it asks for its own day when the user returns to it.
      renewNextDay(each, () => askForChoice(false), 0);
      continue;
    }
    const empty = "No hemos encontrado próximas emisiones de ninguna de sus series y películas";
    section.querySelector(".homeContent--tvFichas")!.innerHTML = cardsOf(required(answer), empty);
    section.querySelector(".homeTvFichasDay > span")!.textContent = dayLabel(answer);
    Object.assign(its, { chosen: { ...its.chosen, day: choice.day }, shown: choice });
    renewNextDay(each, showToday, today);
    homeTvFichasSize(each);
    homeTvFichasStatus(each);
  }
}

/** Asks for what the user has chosen; the marks are saved when they are what he has changed. */
function askForChoice(areNew: boolean): void {
  const { index } = mirvela.currentPageData;
  const tv = pageData("home")?.tvFichas;
  if (!tv) return;
  const choice = tv.chosen;
  const today = dayNumber();
  const save = areNew || Boolean(saving);
  let draw: (() => void) | undefined;
  tv.asked = choice;
  saving = save ? choice : undefined;
  if (save) spreadMarks(choice);
  ask({
    name: "upcoming_tv_broadcasts",
    version: "v1.1",
    params: { save: Number(save), typeMarked: choice.typeMarked, daysToAdd: choice.day - today },
    vars: {
      subject: "home tv",
      changes: save ? ["tv marks"] : [],
      // A reload has brought today with the marks of before.
      showAgain() {
        const data = pageData("home", index);
        if (data?.tvFichas) data.tvFichas = Object.assign(tv, { shown: data.tvFichas.shown });
        spreadMarks(choice);
        draw?.();
      },
    },
    bar: true,
    done({ result }) {
      if (saving === choice) saving = undefined;
      draw = () => drawChoice(index, choice, result, today);
      draw();
    },
    failed() {
      if (saving === choice) saving = undefined;
      for (const { data } of openPages("home")) {
        const its = data.tvFichas;
        if (its?.asked === choice) Object.assign(its, { chosen: its.shown, asked: its.shown });
      }
    },
  });
}

function choose(change: (chosen: TvChoice) => Partial<TvChoice>): void {
  const tv = pageData("home")?.tvFichas;
  if (tv) tv.chosen = { ...tv.chosen, ...change(tv.chosen) };
}

function moveDay(days: number): void {
  choose(({ day }) => ({ day: day + days }));
  askForChoice(false);
}

function showToday(): void {
  choose(() => ({ day: dayNumber() }));
  const tv = pageData("home")?.tvFichas;
  if (tv && !hasUnsavedMarks(tv)) askForChoice(false);
}

const chosenMarks = (): string[] => pageData("home")?.tvFichas?.chosen.typeMarked ?? [];

export const tvOperations = {
  homeTvFichasTypeMarkedPrev: (): void => moveDay(-1),
  homeTvFichasTypeMarkedNext: (): void => moveDay(1),

  homeTvFichasMore(): void {
    sectionOf()?.querySelector(".homeContent--tvFichas")?.classList.toggle("shown");
    homeTvFichasSize();
  },

  homeTvFichasTypeMarked(): void {
    const rows = typeMarkedRows(chosenMarks()).map((row) =>
      row.value ? { ...row, function: action("setHomeTvFichasTypeMarked", String(row.value)) } : row,
    );
    actions.dropdownMenu(".mainPage .homeTvMenu", rows, false, false, action("homeTvFichasTvFichasApi"), {
      fullWidth: true,
      multiple: true,
    });
  },

  setHomeTvFichasTypeMarked(code: string): void {
    choose(({ typeMarked }) => ({ typeMarked: toggled(typeMarked, code, allTypeMarked) }));
    for (const each of allTypeMarked) {
      const row = `.dropdownMenuItem--typeMarked--${each}`;
      for (const part of document.querySelectorAll(`${row}, ${row} .multiple`))
        part.classList.toggle("active", chosenMarks().includes(each));
    }
  },

  homeTvFichasTvFichasApi(): void {
    const tv = pageData("home")?.tvFichas;
    if (tv && hasUnsavedMarks(tv)) askForChoice(true);
  },
};
