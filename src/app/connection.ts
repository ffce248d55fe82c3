/*
 * Tells the user when the browser goes offline or comes back, from the window's `online` and
 * `offline` events once `followConnection` has run. `tellOffline` can also be called on its own.
 */
import { tell } from "../ui/tell";
import { action } from "./action";
import { html } from "./markup";
import { mirvela } from "./mirvela";

export const tellOffline = (): void => tell("notNetworkConnection", html`No hay conexion a Internet.`, 6);

const tellOnline = (): void =>
  tell("haveNetworkConnection", html`Vuelve a tener conexión a Internet.`, 6, {
    button: { text: html`Recargar`, function: action("mirvela.haveNetworkConnection") },
  });

/**
 * Each call adds another pair of listeners, so a second call would announce every change twice.
 */
export function followConnection(): void {
  for (const [event, announce] of Object.entries({ online: tellOnline, offline: tellOffline })) {
    addEventListener(event, () => {
      announce();
      mirvela.linearLoading(false);
    });
  }
}
