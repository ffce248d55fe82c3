/*
 * Tells the sender which recipients have blocked him, in the plural from two names on: A, B and C
 * become "A, B y C", each in bold.
 */
import { html, type Markup, raw } from "../../app/templates/markup";
import { joinEnd } from "../../app/values/values";

/** Why a message can't go to those recipients. */
export function blockedText(names: string[]): Markup {
  // Each name is escaped here, on its own. The joined result is markup already and goes in raw, or
  // its tags would show as text.
  const bold = names.map((name) => html`<b>${name}</b>`);
  const who = raw(joinEnd(bold, ", ", " y ") as Markup);
  return names.length > 1
    ? html`No se puede enviar el mensaje privado debido a que los usuarios ${who} te tienen bloqueado, retirarlos del destinatario para poder enviarlo.`
    : html`No se puede enviar el mensaje privado debido a que el usuario ${who} te tiene bloqueado, retíralo del destinatario para poder enviarlo.`;
}
