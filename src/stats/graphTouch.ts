/*
 * Puts a start on the shared graph that does nothing.
 */
import { graph } from "./graph";

const members = {
  start(): void {},
};

export type GraphTouch = typeof members;
Object.assign(graph, members);
