import type { Action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import type { Markup } from "../../app/templates/markup";
import type { UserRef } from "../../community/records";
import type { IconName } from "../styles/icons";
import "./usersList.css";

export interface UserRow extends UserRef {
  onclick?: Action;
  /** The row has the class `hidden` until its screen takes that away. */
  hidden?: boolean;
  /** `label` is what a screen reader says before the member's name, such as "Quitar a". */
  button?: { icon: IconName; label: string; onclick: Action };
}

/** Members as rows of the classes `userList` and `userList--<id>`. Their side inset is the style variable `--margin`. */
export const usersList = (rows: UserRow[]): Markup => mirvela.component("users_list", { usersList: rows }, false);
