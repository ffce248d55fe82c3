/*
 * Gives `mirvela` a `vibration` method whose body is empty, so calling it has no effect.
 */
import { mirvela } from "../app/mirvela";

const members = {
  vibration(_kind: string): void {},
};

export type Haptics = typeof members;
Object.assign(mirvela, members);
