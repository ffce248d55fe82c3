/*
 * Cleans the persons of an answer, shares them with the other screens and draws them as photo
 * cards. The crew items and the ficha_crew page both use it.
 */
import { listOf, recordOf, toNumber, toText } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import type { Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import { actions } from "../../ui/actions";
import "./crew.css";
import type { CrewPerson } from "./records";

// Page templates are left out; fichaCrew.ts imports its own directly.
registerComponents(import.meta.glob(["./*.hbs", "!./*.page.hbs"], { eager: true }));

const rightPersons = listOf(recordOf<CrewPerson>({ id: toNumber, image: toText }));

/** The persons of an answer, put right and known from now on to the screens that they lead to. */
export function keepPersons(given: unknown): CrewPerson[] {
  const persons = rightPersons(given);
  actions.setPersonsData(persons.map(({ id, name, image }) => ({ id, name, image })));
  return persons;
}

/**
 * Each person is copied with a resized image, so the persons passed in keep their original one.
 */
export function photoCards(persons: CrewPerson[]): Markup {
  const values = { persons: persons.map((person) => ({ ...person, image: mirvela.personSize(person.image, 200) })) };
  return mirvela.component("ficha_info_crew_big_items", values, false);
}
