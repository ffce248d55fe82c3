import { bezier } from "../../app/frame/animate";
import { clamp } from "../../app/values/numbers";

/** A marked element around a touch, along the axis on which it scrolls. */
export interface ScrollArea {
  isVertical: boolean;
  position: number;
  /** The greatest position. */
  end: number;
  /** Sideways moves on it are not for scrolling. */
  notSideways: boolean;
}

/**
 * The area that a touch scrolls, from the inside out: the first that can still go that way, else the outermost. `forward`
 * is towards greater positions. Where nothing scrolls along the finger's axis, the other one serves.
 */
export function scrolledArea<Area extends ScrollArea>(areas: Area[], isVertical: boolean, forward: boolean): Area | undefined {
  const along = areas.filter((area) => area.isVertical === isVertical);
  const usable = along.length ? along : areas.filter(({ notSideways }) => !notSideways);
  return usable.find(({ position, end }) => (forward ? position < end : position > 0)) ?? usable.at(-1);
}

const ease = bezier(0.22, 0.6, 0.3, 1);

/** How far a released scroll has run on after so many seconds, and whether it has come to rest. Speeds are in px/s. */
export function fling(speed: number, seconds: number): { distance: number; isOver: boolean } {
  const duration = clamp(Math.abs(speed) / 1000, 2, 3.5);
  const progress = ease(seconds / duration);
  return { distance: 0.366 * progress * speed * duration, isOver: progress === 1 };
}
