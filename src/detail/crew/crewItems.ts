/*
 * Draws the groups of a crew as items, either as a strip of photos or as a short list of names,
 * and fetches the rest of a group on demand. Both exported functions clean the groups with
 * withPersons and leave the layout to crewItem. They differ in where the remaining persons come
 * from: titleCrewItems has them fetched by fichaCrewShowAll, while wholeCrewItems already holds
 * them all.
 */
import { type Action, action, thisElement } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { listOf, recordOf, toNumber } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import type { Markup } from "../../app/templates/markup";
import { infoItem, together } from "../info/infoItem";
import "../info/items";
import { keepPersons, photoCards } from "./crewPersons";
import type { CrewGroup, CrewPerson } from "./records";

/**
 * The groupId that a title shows as photos and whose remaining persons load without the bar.
 */
const CAST = 54;
/** Of a group that is shown by names, so many show at first. */
const NAMES = 4;

/**
 * keepPersons is the converter of the persons field, so cleaning the groups also hands their
 * persons to setPersonsData.
 */
const rightGroups = listOf(recordOf<CrewGroup>({ groupId: toNumber, allPersons: toNumber, persons: keepPersons }));
/**
 * Groups without persons are dropped, so no heading stands over an empty item.
 */
const withPersons = (crew: CrewGroup[]) => rightGroups(crew).filter(({ persons }) => persons.length);

/** A title's crew, of which the answer brings only the first of each group. The page calls `beingOnScreen` once it is drawn. */
export function titleCrewItems(crew: CrewGroup[], fichaId: number): Markup {
  const items = withPersons(crew).map((group) => {
    const { groupId, groupName } = group;
    const opens = action("mirvela.loadPage", "ficha_crew", `ficha_crew--${fichaId}--${groupId}`, { fichaId, groupId, groupName });
    return crewItem(group, groupId === CAST, opens, action("fichaCrewShowAll", fichaId, groupId));
  });
  return together(...items);
}

/** The crew of a season or an episode, whose answer brings everybody. */
export function wholeCrewItems(crew: CrewGroup[], of: "season" | "episode"): Markup {
  const items = withPersons(crew).map(({ groupId, groupName, persons }) => {
    // The persons travel with the action. The ficha_crew page draws them when it finds crew in its
    // parameters, and asks for nothing.
    const opens = action("mirvela.loadPage", "ficha_crew", `ficha_crew--${of}-${groupId}`, { crew: persons, groupId, groupName });
    return crewItem(
      { groupId, groupName, persons },
      [1, 2, CAST].includes(groupId),
      opens,
      action("fichaInfoShowAll", thisElement),
    );
  });
  return together(...items);
}

function crewItem(
  { groupId, groupName, persons, allPersons = 0 }: CrewGroup,
  big: boolean,
  opens: Action,
  showAll: Action,
): Markup {
  // wholeCrewItems passes no allPersons; the 0 then gives way to the number of persons at hand.
  const all = Math.max(allPersons, persons.length);
  // The strip is as wide as the full group from the start, at 100 a person less 20: with 12 of 40
  // persons present it is 3980. Once nobody is missing, showAll is false.
  const strip = { width: 100 * all - 20, showAll: all > persons.length && showAll };
  const content = big
    ? mirvela.component("ficha_info_crew_big", { ...strip, cards: photoCards(persons) }, false)
    : names(persons, NAMES, all, showAll);
  return infoItem({ name: `crew--${groupId}`, heading: groupName, opens, content });
}

/**
 * Rows past the first `shown` are drawn but hidden. The count also covers persons not yet fetched:
 * with 30 in all and 4 shown, personsHidden is 26.
 */
function names(persons: CrewPerson[], shown: number, all = shown, showAll?: Action): Markup {
  const rows = persons.map((person, i) => ({ ...person, hide: i >= shown }));
  const personsHidden = all - Math.min(shown, persons.length);
  return mirvela.component("ficha_info_crew", { persons: rows, personsHidden, showAll }, false);
}

/** Fetches the rest of a group: the cast quietly, as its strip nears its end. */
function fichaCrewShowAll(fichaId: number, groupId: number): void {
  // The index is taken before asking, so the answer goes to the page that asked even if another
  // one is current by then.
  const { index } = mirvela.currentPageData;
  ask({
    name: "ficha_crew",
    version: "v1",
    params: { fichaId, groupId },
    vars: { index, allowAnonymous: true, subject: `crew ${index} ${groupId}` },
    bar: groupId !== CAST,
    done({ result }) {
      const persons = keepPersons(result);
      const block = onPage(index, `.fichaInfoContent--crew--${groupId}`);
      // An empty answer leaves the persons already drawn in place.
      if (!block || !persons.length) return;
      // Only the photo layout has this strip. Otherwise the names are drawn again with all of them
      // shown, so personsHidden becomes 0.
      const strip = block.querySelector(".fichaCrewBigHorizontal > div");
      if (strip) strip.innerHTML = photoCards(persons);
      else block.innerHTML = names(persons, persons.length);
    },
  });
}

const operations = { fichaCrewShowAll };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
