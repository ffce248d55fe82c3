/*
 * Gives `mirvela` a debug flag that starts false and four methods with empty bodies: no token is
 * saved or deleted here.
 */
import { mirvela } from "../app/mirvela";

const members = {
  pushNotificationDebugActive: false,
  saveTokenFCM(_token: string, _force = false): void {},
  userTokenFCM(_force = false): void {},
  deleteSessionTokenFCM(): void {},
  startNotifications(): void {},
};

export type Push = typeof members;
Object.assign(mirvela, members);
