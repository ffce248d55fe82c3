import type { PersonRef } from "../../community/people";
import type { DateRecord, Ficha } from "../../titles/records";

/** Anybody in the cast or crew of a title, as his own screen shows him. */
export interface Person extends PersonRef {
  /** Everybody's average; 0 without votes. */
  rating: number;
  votes: number;
  user: { rating: number; favorite: boolean };
  biography?: { htmlText: string };
  /** Their `unix` is 0 where the day isn't known. */
  birthDate?: DateRecord;
  deathDate?: DateRecord;
  /** At his death, if he has died. */
  age: number;
  gender?: { id: number; text: string };
  placeOfBirth: string;
  externalLinks: PersonLink[];
  socialLinks: PersonLink[];
  participations: Participation[];
}

export interface PersonLink {
  name?: string;
  link: string;
  image: string;
}

/** What a person has done in one kind of role, year by year. */
export interface Participation {
  groupId: number | string;
  groupName: string;
  years: { year: number | string; fichas: (Ficha & { jobs: Job[] })[] }[];
}

/** The cast has a character, the crew a job's name. */
export interface Job {
  as?: string;
  episodes?: number;
  name?: string;
}
