import "./membersDialog.css";
import { action } from "../app/actions/action";
import { html, type Markup, raw } from "../app/templates/markup";
import { actions } from "../ui/actions";
import { type UserRow, usersList } from "../ui/content/usersList";
import { closeButton, type DialogButton, longHeader } from "../ui/overlays/dialog";

export const memberRows = (rows: UserRow[]): Markup => html`<div class="dialogMembers">${raw(usersList(rows))}</div>`;

/** A dialog with room for members' names; `height` is what it is expected to need. */
export function wideDialog(header: string, text: Markup, height: number, buttons: DialogButton[]): void {
  const width = Math.min(innerWidth - 40, 360);
  actions.dialog({ header: longHeader(header), text, buttons, width, ...actions.dialogHeight(height) });
}

/** Shows who shares a list or a tab. Each row leads to its member's profile. */
export function membersDialog(header: string, members: UserRow[], nobody: string, ...buttons: DialogButton[]): void {
  const rows = members.map((member) => ({ ...member, onclick: action("actions.loadUser", member.id) }));
  if (rows.length) wideDialog(header, memberRows(rows), 56 * rows.length + 132, [...buttons, closeButton]);
  else wideDialog(header, html`${nobody}`, 156, [...buttons, closeButton]);
}
