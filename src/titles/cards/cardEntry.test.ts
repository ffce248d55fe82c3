import { expect, test } from "vitest";
import type { Availability, Episode, Season } from "../records";
import { folderEntry, offersToDraw, type Surroundings, titleEntry } from "./cardEntry";
import type { TitleListOptions, TitleRecord } from "./cardModel";
import { infoText, titleLabels } from "./cardTexts";

const around: Surroundings = {
  isDark: false,
  posterSize: 400,
  // Joins address and size, so that an expected value shows which size was asked for.
  resize: (address, size) => `${address}@${size}`,
  isRequested: (id) => id === 7,
};
/**
 * Season 2 and the text "05" are what the label "2X05" below is made of.
 */
const episode = { id: 31, season: 2, episodeText: "05", name: "El ojo", user: { viewed: false } } as Episode;
const title = (more: Partial<TitleRecord> = {}): TitleRecord => ({
  id: 5,
  title: "Eco",
  poster: "eco",
  rating: 7,
  votes: 2,
  isSerie: true,
  year: 2024,
  ...more,
});
const entry = (more: Partial<TitleRecord> = {}, options: TitleListOptions = {}) => titleEntry(title(more), options, around);

// Neither a user nor a number of available episodes is given, so both sides of the progress fall
// back to 0.
test("a title without the user's record is drawn as one that he has not touched", () => {
  expect(entry({ user: undefined })).toMatchObject({ listMark: "", markedName: "Sin marca", progress: 0, progressBar: 100 });
});

// The colour ends up in a style, where a semicolon would begin another declaration; such a value
// becomes empty, as a missing one does.
test("nothing but a colour goes into a poster's style", () => {
  const colors = ["1a2B3c", "000;position:fixed", undefined].map((posterColor) => entry({ posterColor }).posterColor);
  expect(colors).toEqual(["1a2B3c", "", ""]);
});

// The title still has the mark of its list, so the picture is that of no mark while listMark stays
// as it was.
test("a list of one mark hides it, and the title keeps it", () => {
  const { listMark, markedImage } = entry({ user: { marked: "pending" } }, { hideCurrentMarked: true });
  expect([listMark, markedImage]).toEqual(["pending", "./img/mark_null_elevated.svg"]);
});

// Seen episodes are capped at those available, so 12 of 10 reads as 10. One of 8 is 12.5 %: the
// number is rounded to 13, but the bar keeps the exact remainder of 87.5. None of 0 has to give 0
// rather than a division by zero. The no-break spaces keep the count and its word on one line.
test.each([
  [12, 10, "10/10 capítulos", 100, 0],
  [8, 10, "8/10 capítulos ·\u00a02\u00a0restantes", 80, 20],
  [9, 10, "9/10 capítulos", 90, 10],
  [1, 8, "1/8 capítulos ·\u00a07\u00a0restantes", 13, 87.5],
  [0, 0, "0/0 capítulos", 0, 100],
])("%i of %i episodes seen", (viewedAvailableEpisodes, availableEpisodes, progressText, progress, progressBar) => {
  const seen = entry({ availableEpisodes, user: { viewedAvailableEpisodes } });
  expect(seen).toMatchObject({ progressText, progress, progressBar });
});

test("only big rows with an episode to see have a button that toggles it and swipes that mark it", () => {
  const options = { markEpisode: true, isPendingEpisode: true, bigList: true, listView: true };
  const row = entry({ episode }, options);
  expect(row.listActionButton).toMatchObject({ icon: "episode_dark_grey.svg", class: "markEpisodeList--31" });
  expect(row.classes).toContain("fichasListSwipeActionActive");
  const seen = entry({ episode: { ...episode, user: { viewed: true } } }, options);
  // The third argument is the state to set. On a seen episode the button takes the mark back,
  // while the swipe still sets it.
  expect(seen.listActionButton?.function).toBe("fichasJs.markEpisode(false, 31, false, true)");
  expect(seen.fichasSwipeActionLeft?.function).toBe("fichasJs.markEpisode(false, 31, true, true)");

  // One row lacks the episode, the other is not big. The ?? below gives undefined when both button
  // and swipe are absent.
  const others = [entry({}, options), entry({ episode }, { ...options, bigList: false })];
  expect(others.map(({ listActionButton, fichasSwipeActionLeft }) => listActionButton ?? fichasSwipeActionLeft)).toEqual([
    undefined,
    undefined,
  ]);
});

// The second argument is the episode's id or false; markEpisode alone does not make the sheet that
// of the episode.
test("offers of the title and of its episode open their own sheets", () => {
  const opened = (options: TitleListOptions) => entry({ episode }, options).openOffers;
  expect(opened({ markEpisode: true })).toBe("fichasJs.availablePopup(5, false, true)");
  expect(opened({ markEpisode: true, availableEpisode: true })).toBe("fichasJs.availablePopup(5, 31, true)");
});

// Offer 2 is hidden, so a card's two places go to 1 and 3.
test("cards have room for two offers, rows for all that the user has not hidden", () => {
  const offers = [1, 2, 3, 4].map((id) => ({ id, user: { hide: id === 2 } }) as Availability);
  const drawn = (all: boolean) => offersToDraw(offers, all).availableIn.map(({ id }) => id);
  expect([drawn(false), drawn(true)]).toEqual([
    [1, 3],
    [1, 3, 4],
  ]);
  // The class counts hidden offers too, hence 4 and not 3, and the count stops at 5 for the eight
  // offers below.
  expect(offersToDraw(offers, false).availableClass).toBe("available--4 available--h");
  expect(offersToDraw([...offers, ...offers], false).availableClass).toBe("available--5 available--h");
});

// Twelve titles go in, and p0 to p8 come out at size 100.
test("a folder shows its first nine titles as small posters", () => {
  const fichas = Array.from({ length: 12 }, (_, i) => title({ id: i, poster: `p${i}` }));
  const { fichas9 } = folderEntry({ isFolder: true, id: 1, title: "Terror", fichas: fichas as never }, {}, around);
  expect(fichas9.map(({ poster100 }) => poster100)).toEqual([..."012345678"].map((i) => `p${i}@100`));
});

// The season may be a plain number or a record, and both read "T" and the number. A comment
// displaces season and episode together.
test.each<[string, Partial<TitleRecord>, string[]]>([
  ["an episode", { episode }, ["2X05"]],
  ["a season", { season: 3, episode }, ["T3", "2X05"]],
  ["an embedded season", { season: { season: 4 } as Season }, ["T4"]],
  ["several seasons", { seasonRange: { start: 1, end: 3 } }, ["T1 - T3"]],
  ["a comment in place of all", { episodeComment: "Final", season: 3, episode }, ["Final"]],
])("before the name stands %s", (_, record, labels) => {
  expect(titleLabels(title(record))).toEqual(labels);
});

// The comment itself is not part of the text, but a separator is left at the end for it to follow.
// With nothing before the comment there is no separator, and a year of 0 is left out.
test.each<[TitleListOptions, Partial<TitleRecord>, string]>([
  [{ showFichaType: true }, { comment: "Sí" }, "Serie · 2024 · "],
  [{ showFichaTypeSecond: true }, {}, "2024 · Serie"],
  [{ showFichaTypeSecond: true }, { year: 0, comment: "Sí" }, "Serie · "],
  [{ hideYear: true }, { comment: "Sí" }, ""],
  [{ showEpisodeName: true }, { episode }, "El ojo"],
])("the line under the name with %o", (options, record, text) => {
  expect(infoText(title({ type: "Serie", ...record }), options)).toBe(text);
});
