import { mirvela } from "../app/mirvela";

const members = {};

export type Scrims = typeof members;
Object.assign(mirvela, members);
