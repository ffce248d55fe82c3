/*
 * Gives `mirvela` a flag that starts false and three methods with empty bodies, which leave that
 * flag alone.
 */
import { mirvela } from "../app/mirvela";

const members = {
  vodAppleMessage: false,
  ratingApp(_force = false, _store = 1): void {},
  showYearStats(_force = false): void {},
  checkVodAppleMessage(): void {},
};

export type Prompts = typeof members;
Object.assign(mirvela, members);
