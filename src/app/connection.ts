import { actions } from "../ui/actions";
import type { SnackbarOptions } from "../ui/snackbar";
import { discard } from "../ui/tell";
import { action } from "./action";
import { html } from "./markup";
import { mirvela } from "./mirvela";

export const offlineMessage: SnackbarOptions = {
  key: "notNetworkConnection",
  text: html`No hay conexion a Internet.`,
  duration: 6,
  button: discard(),
};

const onlineMessage: SnackbarOptions = {
  key: "haveNetworkConnection",
  text: html`Vuelve a tener conexión a Internet.`,
  duration: 6,
  button: { text: html`Recargar`, function: action("mirvela.haveNetworkConnection") },
};

export function followConnection(): void {
  const tell = (message: SnackbarOptions) => () => {
    actions.snackbar(message);
    mirvela.linearLoading(false);
  };
  addEventListener("online", tell(onlineMessage));
  addEventListener("offline", tell(offlineMessage));
}
