import { isSomethingLost } from "../api/lostCalls";
import { mirvela } from "../mirvela";
import type { PageIndex } from "../types";
import { allOnPage, everywhere, onPage } from "./onPage";

/** By form: what was sent from it, until the service has taken it. */
export const untaken = new Map<string, unknown>();

const isChanged = ({ value, defaultValue }: HTMLTextAreaElement | HTMLInputElement): boolean => value !== defaultValue;

/** A text on that page is half written, if only under a comment that its list (`.keepsDrafts`) doesn't show now. */
export const holdsDraft = (index: PageIndex): boolean =>
  Boolean(onPage(index, ".keepsDrafts")) || allOnPage<HTMLTextAreaElement>(index, "textarea").some(isChanged);

/** Somewhere in the app is something that the user has written or marked and the service hasn't taken. */
export const isSomethingUnsent = (): boolean =>
  untaken.size > 0 ||
  isSomethingLost() ||
  everywhere(".keepsDrafts").length > 0 ||
  everywhere<HTMLInputElement>(":is(.pages, .dialogs) :is(textarea, .input input)").some(isChanged) ||
  mirvela.history.some(({ data }) => data.coveredForm);
