/*
 * Builds a member's collection as tabs of sections, one section for each mark that a tab has. The
 * marked titles go through chooseTitles once, and every section is then picked from that filtered
 * and ordered result. The two requests share collectionOf and differ in the wrap function: one's
 * own collection is plain entries, while another member's sections also say whether they are
 * private.
 */
import type { CollectionAnswer, CollectionTab, Entry, UserSettings } from "../../src/collections/records.ts";
import type { Ficha, Mark } from "../../src/titles/records.ts";
import type { GenreKey } from "../catalogue/genres.ts";
import { kinds, type Title } from "../catalogue/title.ts";
import { shortcutChips } from "../filters/shortcutChips.ts";
import { chooseTitles } from "../filters/titleList.ts";
import { type CallOf, get } from "../server/endpoint.ts";
import { pendingEpisode, toEpisode } from "../titles/fichas.ts";
import type { User } from "../users/users.ts";
import { visited } from "../users/visit.ts";

/**
 * The order counts, as the film tab cuts off the first mark: a film cannot be followed.
 */
const allMarks: Mark[] = ["following", "pending", "favorite", "viewed", "abandoned"];

const tabs: [CollectionTab, kind: number, Mark[]][] = [
  ["episode", kinds.series, ["pending"]],
  ["series", kinds.series, allMarks],
  ["movie", kinds.film, allMarks.slice(1)],
  ["documentary", kinds.documentary, allMarks],
];

/** Everybody has made one order of his own on the web site. */
const ownOrder = { id: 801, name: "Las más cortas primero" };
const userSettings: UserSettings = { defaultOrder: "last_added", orders: [ownOrder] };

/** Folders are made on the web site too: here they gather a genre of one section. */
const folders: Record<string, { id: number; title: string; genre: GenreKey }> = {
  "movie:viewed": { id: 1, title: "Dramas", genre: "drama" },
  "movie:pending": { id: 2, title: "Para reír", genre: "comedia" },
};

/** The sections that members keep even from their friends, by login. */
const privateSections: Record<string, string[]> = { teo: ["series:favorite", "movie:abandoned"] };

/** The folder stands where its first title would. */
function withFolder(section: string, titles: Title[], toCard: (title: Title) => Ficha): Entry[] {
  // Only the first genre of a title decides whether it belongs in the folder.
  const folder = folders[section];
  const inside = titles.filter(({ genreKeys }) => genreKeys[0] === folder?.genre);
  // A folder needs at least two titles; otherwise they remain single cards.
  if (!folder || inside.length < 2) return titles.map(toCard);
  const card: Entry = { isFolder: true, id: folder.id, title: folder.title, fichas: inside.map(toCard) };
  // With a drama A, a comedy B and a drama C, the folder holding A and C comes first, then B. C
  // yields nothing at its own place.
  return titles.flatMap((title): Entry[] => (title === inside[0] ? [card] : inside.includes(title) ? [] : [toCard(title)]));
}

/**
 * The marks are the member's, while the call stands for the viewer, for whom cards and episodes
 * are made. The wrap function gives each section its final shape and gets its name, such as
 * "movie:viewed".
 */
function collectionOf<Section>(
  call: CallOf<"my_fichas">,
  member: User,
  wrap: (entries: Entry[], section: string) => Section,
): CollectionAnswer<Section> {
  const { marks } = member.library;
  const only = call.list("onlySections");
  // The member's own order, 801, is carried out as "shortest". Any other text passes through, and
  // none means "last_added".
  const order = call.number("order") === ownOrder.id ? "shortest" : call.text("order") || String(userSettings.defaultOrder);
  const marked = [...marks.keys()].map((id) => call.state.catalogue.title(id)!);
  // The time of the mark serves as the time of adding, which the orders by addition need.
  const { found, filter, toCard } = chooseTitles(call, marked, { order, added: ({ id }) => marks.get(id)!.time });
  const having = (kind: number, mark: Mark) => found.filter((title) => title.kind === kind && marks.get(title.id)!.mark === mark);

  function entriesOf(tab: CollectionTab, kind: number, mark: Mark): Entry[] {
    // An empty list of wanted sections means all of them. Sections not wanted stay in the answer,
    // but empty.
    if (only.length && !only.includes(`${tab}:${mark}`)) return [];
    if (tab !== "episode") return withFolder(`${tab}:${mark}`, having(kind, mark), toCard);
    // The section is named pending, yet it gathers followed series, each with its next pending
    // episode. Series without one drop out.
    return having(kind, "following").flatMap((title) => {
      const next = pendingEpisode(title, call);
      return next ? { ...toCard(title), episode: toEpisode(next, title, call) } : [];
    });
  }

  // The episode tab appears only when the viewer looks at his own collection.
  const sections = tabs
    .filter(([tab]) => tab !== "episode" || member === call.user)
    .map(([tab, kind, ofTab]) => [
      tab,
      Object.fromEntries(ofTab.map((mark) => [mark, wrap(entriesOf(tab, kind, mark), `${tab}:${mark}`)])),
    ]);
  // The tabs choose the kind of title.
  const shortcutsFilters = shortcutChips(found, filter).filter((chip) => chip.filter !== 1);
  return { sections: Object.fromEntries(sections), shortcutsFilters, userSettings };
}

get("my_fichas", "v2", (call) => ({ result: collectionOf(call, call.account, (entries) => entries) }));

get("user_my_fichas", "v1", (call) => {
  const member = visited(call, call.number("userId"));
  // Members see their own private sections even through this request; a login without an entry
  // hides nothing.
  const hidden = member === call.user ? [] : (privateSections[member.login] ?? []);
  const result = collectionOf(call, member, (fichas, section) =>
    hidden.includes(section) ? { fichas: [], isPrivate: true } : { fichas, isPrivate: false },
  );
  return { result };
});
