/*
 * Turns a raw answer into a `Person` with the expected kinds of value, and a person into the short
 * texts that his page shows. `rightPerson` has to run before `factsOf`, which takes a `unix` of 0
 * for an unknown day: left as the text "0" it would count as known.
 */
import { listOf, optional, recordOf, toFlag, toList, toNumber, toText } from "../../app/api/door";
import { html, type Markup } from "../../app/templates/markup";
import type { Job, Participation, Person } from "./records";

const rightYear = recordOf<Participation["years"][number]>({ fichas: (fichas) => toList(fichas as never[]) });
const rightDate = optional(recordOf<NonNullable<Person["birthDate"]>>({ unix: toNumber }));

export const rightPerson = recordOf<Person>({
  id: toNumber,
  name: toText,
  image: toText,
  rating: toNumber,
  votes: toNumber,
  user: recordOf<Person["user"]>({ rating: toNumber, favorite: toFlag }),
  birthDate: rightDate,
  deathDate: rightDate,
  externalLinks: listOf(recordOf({})),
  socialLinks: listOf(recordOf({})),
  participations: listOf(recordOf<Participation>({ groupName: toText, years: listOf(rightYear) })),
});

type Known = Pick<Person, "birthDate" | "deathDate" | "age" | "gender" | "placeOfBirth">;

/** What is known of a person's life; his age stands beside its last date. */
export function factsOf({ birthDate, deathDate, age, gender, placeOfBirth }: Known): { name: string; text: string }[] {
  const years = age ? ` (${age} años)` : "";
  // Each value is either a text or something falsy, which the last step drops. The gender's id
  // isn't converted by `rightPerson`, hence the `Number` here.
  const facts = {
    "Fecha de nacimiento": birthDate?.unix && birthDate.text + (deathDate?.unix ? "" : years),
    "Fecha de defunción": deathDate?.unix && deathDate.text + years,
    Género: Number(gender?.id) && gender?.text,
    "Lugar de nacimiento": placeOfBirth,
  };
  return Object.entries(facts).flatMap(([name, text]) => (text ? { name, text } : []));
}

function jobLine({ as, episodes, name }: Job): Markup {
  if (!as) return html`${name ?? ""}`;
  // Without `episodes` this is NaN, which is falsy like 0, so no count is written.
  const count = Number(episodes);
  return html`<span class="grey">Aparece como</span> ${as}${count ? ` (${count} capítulo${count === 1 ? "" : "s"})` : ""}`;
}

/**
 * The parts are already markup, with their values escaped by `html`, so the joined text is cast
 * and not escaped again.
 */
export const jobsLine = (jobs: Job[] | undefined): Markup => toList(jobs).map(jobLine).join(", ") as Markup;
