import { DAY } from "../server/clock.ts";
import { Random } from "./random.ts";
import { kinds, type Title } from "./title.ts";
import { isWoman, men, places, surnames, women } from "./words.ts";

export interface PersonData {
  id: number;
  name: string;
  /** Seconds since the epoch; before 1970 they are negative. */
  born: number;
  birthplace: string;
  rating: number;
  votes: number;
}

/** Groups of a title's crew; the cast is 54. */
export const crewGroups = { direction: 1, creation: 2, cast: 54, script: 3, music: 5 } as const;
export type CrewGroup = (typeof crewGroups)[keyof typeof crewGroups];

export const crewGroupNames: Record<CrewGroup, string> = {
  [crewGroups.direction]: "Dirección",
  [crewGroups.creation]: "Creación",
  [crewGroups.cast]: "Reparto",
  [crewGroups.script]: "Guion",
  [crewGroups.music]: "Música",
};

/** What a person did in a title. */
export interface Part {
  title: Title;
  person: PersonData;
  group: CrewGroup;
  /** The character; empty outside the cast. */
  as: string;
}

const COUNT = 900;
export const YEAR = 365.25 * DAY;
/** The age at which people retire. */
export const LAST_ROLE = 75;

/** Everybody who works in film, and who did what in which title. */
export class People {
  readonly all: PersonData[] = Array.from({ length: COUNT }, (_, i) => makePerson(i + 1));
  private byPerson?: Map<PersonData, Part[]>;

  constructor(private readonly titles: Title[]) {}

  /** Ids count from 1. */
  person(id: number): PersonData | undefined {
    return this.all[id - 1];
  }

  /** A title's crew: the cast first, in order of importance. */
  crewOf(title: Title): Part[] {
    const random = new Random(title.id * 17);
    const isAtWork = ({ born }: PersonData) => title.released > born + 16 * YEAR && title.released < born + LAST_ROLE * YEAR;
    const people = random.some(this.all.slice(0, title.country === 1 ? COUNT / 3 : COUNT).filter(isAtWork), random.int(9, 28));
    const isSeries = title.kind === kinds.series;
    return people.map((person, i): Part => {
      const group = this.groupOf(people.length - 1 - i, isSeries);
      const character = `${random.pick(isWoman(person.name) ? women : men)} ${random.pick(surnames)}`;
      return { title, person, group, as: group === crewGroups.cast && title.kind !== kinds.documentary ? character : "" };
    });
  }

  /** The last ones work behind the camera. */
  private groupOf(fromEnd: number, isSeries: boolean): CrewGroup {
    const behind = [
      crewGroups.music,
      crewGroups.script,
      crewGroups.script,
      crewGroups.direction,
      isSeries ? crewGroups.creation : undefined,
    ];
    return behind[fromEnd] ?? crewGroups.cast;
  }

  /** All that a person did, the latest first. */
  partsOf(person: PersonData): Part[] {
    this.byPerson ??= this.groupByPerson();
    return (this.byPerson.get(person) ?? []).sort((one, other) => other.title.released - one.title.released);
  }

  private groupByPerson(): Map<PersonData, Part[]> {
    const groups = new Map(this.all.map((person): [PersonData, Part[]] => [person, []]));
    for (const title of this.titles) for (const part of this.crewOf(title)) groups.get(part.person)?.push(part);
    return groups;
  }
}

const firstNames = [...women, ...men];

function makePerson(id: number): PersonData {
  const random = new Random(id * 41);
  /** Has no factor in common with the number of possible names, so nobody shares his. */
  const number = id * 907;
  return {
    id,
    name: `${firstNames[number % firstNames.length]} ${surnames[Math.floor(number / firstNames.length) % surnames.length]}`,
    born: (id % 6 ? random.int(-14_000, 12_500) : random.int(-32_000, -14_000)) * DAY,
    birthplace: random.pick(places),
    rating: random.around(7, 1),
    votes: random.int(3, 900),
  };
}
