import { action } from "../../app/actions/action";
import { registerComponents } from "../../app/templates/templates";
import type { PersonRef } from "../../community/people";
import "./personsList.css";

registerComponents(import.meta.glob("./persons_list.hbs", { eager: true }));

/** The rows of the component `persons_list`, each of which opens its person. */
export const personRows = <Row extends PersonRef>(persons: Row[]) =>
  persons.map((person) => ({ ...person, onclick: action("actions.loadPerson", person.id) }));
