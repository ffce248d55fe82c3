import { mirvela } from "../../../app/mirvela";
import { pageData } from "../../../app/pages/pageData";
import { html, type Markup } from "../../../app/templates/markup";
import type { UserRef } from "../../records";

/** The service's code for what a member keeps to himself. */
export const PRIVATE = 42;

/** The member whose profile is in front, once he is known. */
export const shownMember = (): UserRef | undefined => pageData("user")?.user;

export const isMe = ({ id }: UserRef): boolean => !mirvela.isAnonymous() && id === Number(mirvela.user?.id);

export const privateText = (what: string): Markup => mirvela.emptyContent(html`No puede ver ${what} de este usuario.`, 52);
