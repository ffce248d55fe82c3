/*
 * Builds the rows of the menu that marks seasons, from the cached seasons and the latest episode
 * that is out. Each row carries a key, by which an open menu finds it again, and an action that
 * names the operation to run. The specials get a row of their own at the end and don't count
 * towards the first row's tick.
 */
import { action } from "../../app/actions/action";
import { html } from "../../app/templates/markup";
import { episodeLabel } from "../../titles/marks/episodeRules";
import type { Episode, Season } from "../../titles/records";
import type { MenuItem } from "../../ui/menus/dropdownMenu";
import { episodesUpTo, regularSeasons } from "./seasonRules";

/**
 * An empty list counts as viewed, while a season without `user` counts as not viewed.
 */
export const allViewed = (seasons: Season[]): boolean => seasons.every(({ user }) => user?.viewed);

/** The rows of the menu that marks whole seasons; `last` is the latest episode that is out. */
export function seasonMenu(seasons: Season[], last?: Episode): MenuItem[] {
  const regular = regularSeasons(seasons);
  const extras = seasons.findLast(({ season }) => season === 0);
  const isAllSeen = allViewed(regular);
  return [
    {
      text: isAllSeen ? html`Desmarcar todas las temporadas` : html`Marcar todas las temporadas`,
      key: "season--all",
      active: isAllSeen,
      function: action("markAllSeasons"),
    },
    ...(last ? upToLastRow(regular, last) : []),
    { separator: true },
    ...regular.map((season) => seasonRow(season, `T${season.season}, ${season.name}`)),
    ...(extras ? [{ separator: true }, seasonRow(extras, "Extras")] : []),
  ];
}

const seasonRow = ({ season, user }: Season, text: string): MenuItem => ({
  text: html`${text}`,
  key: `season--${season}`,
  active: Boolean(user?.viewed),
  function: action("markSeason", season),
});

/** Only where episodes are still to come is that something else than marking all. */
function upToLastRow(regular: Season[], last: Episode): MenuItem[] {
  const released = episodesUpTo(regular, last.id);
  // With one episode in season 1 and two in season 2, a latest episode 21 gives 2 of 3 and the row
  // shows; 22 gives 3 of 3 and it is left out.
  if (!released.length || released.length === regular.flatMap(({ episodes }) => episodes).length) return [];
  const isUpToDate = released.every(({ user }) => user.viewed);
  const look = `markUpToLastAvailableEpisode${isUpToDate ? "" : " dropdownMenu--episodeNum"}`;
  const text = html`Marcar hasta el capítulo <span class="${look}">${episodeLabel(last)}</span>`;
  // `markUpToEpisode` only ever sets episodes to viewed, so a row that is up to date has nothing
  // left to do.
  return [{ text, key: "season--last", active: isUpToDate, disabled: isUpToDate, function: action("markUpToEpisode", last.id) }];
}
