import { mirvela } from "../mirvela";
import type { PageIndex } from "../types";
import { allOnPage, everywhere } from "./onPage";

const isChanged = ({ value, defaultValue }: HTMLTextAreaElement | HTMLInputElement): boolean => value !== defaultValue;

/** A text on that page is half written. */
export const holdsDraft = (index: PageIndex): boolean => allOnPage<HTMLTextAreaElement>(index, "textarea").some(isChanged);

/** Somewhere in the app is something that the user has written and not sent. */
export const isSomethingUnsent = (): boolean =>
  everywhere<HTMLInputElement>(":is(.pages, .dialogs) :is(textarea, .input input)").some(isChanged) ||
  mirvela.history.some(({ data }) => data.coveredForm);
