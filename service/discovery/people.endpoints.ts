/*
 * Answers the page of a person and takes the user's score and favourite mark for that person. The
 * catalogue gives the person and the parts, while the user's opinions come from the record that
 * `opinionsOf` keeps, which the endpoints that score and mark change in place. A change of score
 * also goes to the state's shared scores, so that the person's overall figures and the user's own
 * score move together.
 */
import type { Participation, Person } from "../../src/discovery/people/records.ts";
import { crewGroupNames, LAST_ROLE, type Part, type PersonData, YEAR } from "../catalogue/people.ts";
import { Random } from "../catalogue/random.ts";
import { isWoman } from "../catalogue/words.ts";
import { linkImage } from "../pictures/images.ts";
import { type Call, found, get, set } from "../server/endpoint.ts";
import { toFicha } from "../titles/fichas.ts";
import { opinionsOf, toPersonRef } from "./favoritePersons.ts";

const personOf = (call: Call<"personId">): PersonData => found(call.state.catalogue.people.person(call.number("personId")));

get("person", "v1.1", (call) => {
  const { state, user } = call;
  const person = personOf(call);
  const parts = state.catalogue.people.partsOf(person);
  // Without a user there are no opinions, and the page shows a score of 0 and no favourite mark.
  const opinions = user && opinionsOf(state, user);
  // The length of the life is drawn from a generator seeded with the person's id. It is a death
  // only if it ends before today; otherwise `died` is 0, which below means that the person is
  // alive.
  const end = person.born + new Random(person.id).int(LAST_ROLE, 97) * YEAR;
  const died = end < state.clock.today ? end : 0;
  const date = (unix: number) => ({ unix, text: state.clock.date(unix).longText ?? "" });
  // The biography needs at least two titles to name, and is given from three parts on; a person
  // whose id is a multiple of seven has none. The age is counted up to the death, or up to today
  // for the living.
  const result: Person = {
    ...toPersonRef(person),
    ...state.scores.of("person", person),
    user: { rating: opinions?.scores.get(person.id) ?? 0, favorite: opinions?.favorites.has(person) ?? false },
    biography: person.id % 7 && parts.length > 2 ? { htmlText: biography(person, parts) } : undefined,
    birthDate: date(person.born),
    deathDate: died ? date(died) : undefined,
    age: Math.floor(((died || state.clock.today) - person.born) / YEAR),
    gender: isWoman(person.name) ? { id: 1, text: "Femenino" } : { id: 2, text: "Masculino" },
    placeOfBirth: person.birthplace,
    externalLinks: [{ name: "TheMovieDB", link: `https://datos.example/persona/${person.id}`, image: linkImage("T") }],
    socialLinks: person.id % 3 ? [{ link: `https://social.example/persona${person.id}`, image: linkImage("C") }] : [],
    participations: participations(parts, call),
  };
  return { result };
});

function biography({ name, birthplace }: PersonData, parts: Part[]): string {
  const titles = parts.map(({ title }) => title);
  // The last part is told as the first appearance on screen, so the parts have to come from the
  // newest to the oldest.
  const first = titles.at(-1)!;
  // The sort works on a copy, so it does not disturb the order of `titles`.
  const [best, second] = titles.toSorted((one, other) => other.rating - one.rating);
  return `<p>${name} nació en ${birthplace} y pasó varios años en pequeñas compañías de teatro antes de llegar a la pantalla con
    <em>${first.name}</em> (${first.year}).</p><p>El reconocimiento le llegó con <em>${best!.name}</em>, que la crítica sigue
    considerando su mejor trabajo, y se confirmó con <em>${second!.name}</em>. Desde entonces ha alternado el cine y la televisión, y
    suma ya ${titles.length} títulos.</p>`;
}

/**
 * A `Set` keeps the order of first appearance, and the groups and years below rely on it.
 */
const distinct = <Value>(values: Value[]): Value[] => [...new Set(values)];

/** The kind of role that the person has had most often comes first. */
function participations(parts: Part[], call: Call): Participation[] {
  // Groups of equal length stay in the order in which they first appear among the parts, since the
  // sort is stable.
  const groups = distinct(parts.map(({ group }) => group)).map((id) => parts.filter(({ group }) => group === id));
  return groups
    .sort((one, other) => other.length - one.length)
    .map((own) => {
      // There is a first part, because the group's id was taken from one of them.
      const groupId = own[0]!.group;
      const groupName = crewGroupNames[groupId];
      // A part with a character shows it with the number of episodes of the whole title; one
      // without shows the name of its group.
      const withJob = ({ title, as }: Part) => ({
        ...toFicha(title, call),
        jobs: [as ? { as, episodes: call.state.catalogue.episodesOf(title).length } : { name: groupName }],
      });
      const years = distinct(own.map(({ title }) => title.year));
      // The years come from these same parts, so none is left without titles.
      const of = (year: number) => ({ year, fichas: own.filter(({ title }) => title.year === year).map(withJob) });
      return { groupId, groupName, years: years.map(of) };
    });
}

/**
 * A score of 0 stands for no score, which is how a score is deleted.
 */
function rate(call: Call<"personId">, score: number): { result: true } {
  const person = personOf(call);
  const { scores } = opinionsOf(call.state, call.account);
  // The old score has to be read before it is overwritten below: going from 7 to 9 hands both
  // numbers to the shared scores, so they can replace one by the other.
  call.state.scores.change("person", person, scores.get(person.id) ?? 0, score);
  scores.set(person.id, score);
  return { result: true };
}

// The score is held between 1 and 10: a 0 becomes 1 and a 15 becomes 10. So 0 is left to the
// deletion.
set("rating_person", "v1", (call) => rate(call, Math.min(10, Math.max(1, call.number("rating")))));
set("delete_rating_person", "v1", (call) => rate(call, 0));

set("favorite_person", "v1", (call) => {
  const { favorites } = opinionsOf(call.state, call.account);
  // The set holds the person objects themselves, so the lookup must give the catalogue's own
  // object for the deletion to find it.
  if (call.flag("force")) favorites.add(personOf(call));
  else favorites.delete(personOf(call));
  return { result: true };
});

set("person_update_data", "v1", (call) => ({ result: Boolean(call.account && personOf(call)) }));
