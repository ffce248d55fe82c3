/*
 * Sorts a title's crew into a fixed sequence of groups and words each person's part.
 */
import type { CrewGroup } from "../../../src/detail/crew/records.ts";
import { crewGroupNames, crewGroups } from "../../catalogue/people.ts";
import type { Title } from "../../catalogue/title.ts";
import { personImage } from "../../pictures/images.ts";
import type { State } from "../../server/state.ts";

const order = [crewGroups.cast, crewGroups.direction, crewGroups.creation, crewGroups.script, crewGroups.music];

/** A title's whole crew by group, the cast first. */
export function crewOf(title: Title, { catalogue }: State): CrewGroup[] {
  const parts = catalogue.people.crewOf(title);
  // Goes by `order`, not by the people found, so a group without persons is still returned, with
  // `allPersons` 0. Callers can therefore find each of these groups by its id.
  return order.map((groupId) => {
    const persons = parts
      .filter(({ group }) => group === groupId)
      .map(({ person: { id, name }, as }) => ({ id, name, image: personImage(id), as: as || tasks[groupId] }));
    return { groupId, groupName: crewGroupNames[groupId], allPersons: persons.length, persons };
  });
}

/**
 * The wording for a person with no part of their own. The overrides must follow the spread to win;
 * the cast's is empty, so an actor without a role shows none. `crewOf` runs only after the module
 * has loaded, so it may use this constant from above.
 */
const tasks = {
  ...crewGroupNames,
  [crewGroups.cast]: "",
  [crewGroups.creation]: "Idea original",
  [crewGroups.music]: "Banda sonora",
};
