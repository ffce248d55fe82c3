/*
 * Gives `mirvela` a `universalLinks` method whose body is empty.
 */
import { mirvela } from "../app/mirvela";

const members = {
  universalLinks(): void {},
};

export type Links = typeof members;
Object.assign(mirvela, members);
