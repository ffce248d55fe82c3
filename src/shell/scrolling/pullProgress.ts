import { clamp } from "../../app/values/numbers";

/**
 * How much of its way a pull has covered, from 0 to 1. The way is 40 % of the room below the finger's start; in the lowest
 * part of the screen it is longer than the room, so a pull from there never gets to its end.
 */
export function pullProgress(startY: number, y: number, screenHeight: number): number {
  const room = screenHeight - startY;
  const way = room < screenHeight * 0.3 ? room + 60 : room * 0.4;
  return clamp((y - startY) / way, 0, 1);
}
