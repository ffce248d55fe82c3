/*
 * Adds two touch methods with empty bodies to the shared fichasJs object.
 */
import { fichasJs } from "./fichasJs";

const members = {
  start(): void {},
  menuTouchstart(_card: HTMLElement, _event: TouchEvent): void {},
};

export type CardTouches = typeof members;
Object.assign(fichasJs, members);
