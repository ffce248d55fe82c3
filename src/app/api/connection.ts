/*
 * Tells the user when the device loses or regains its connection, and sends the lost calls again
 * once it is back. Each message first withdraws its opposite, so the two don't contradict each
 * other on the screen.
 */
import { withdraw } from "../../ui/overlays/snackbar";
import { tell } from "../../ui/overlays/tell";
import { action } from "../actions/action";
import { mirvela } from "../mirvela";
import { html } from "../templates/markup";
import { sendLost } from "./lostCalls";

export function tellOffline(): void {
  withdraw("haveNetworkConnection");
  tell("notNetworkConnection", html`No hay conexion a Internet.`, 6);
}

function tellOnline(): void {
  withdraw("notNetworkConnection");
  tell("haveNetworkConnection", html`Vuelve a tener conexión a Internet.`, 6, {
    button: { text: html`Recargar`, function: action("mirvela.haveNetworkConnection") },
  });
}

export function followConnection(): void {
  // `sendLost` needn't wait for its retry timer here: it clears that and, unless calls are paused,
  // sends at once.
  addEventListener("online", sendLost);
  for (const [event, announce] of Object.entries({ online: tellOnline, offline: tellOffline })) {
    addEventListener(event, () => {
      announce();
      mirvela.linearLoading(false);
    });
  }
}
