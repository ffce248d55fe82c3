import { mirvela } from "../../app/mirvela";
import { untaken } from "../../app/pages/drafts";

mirvela.onLogout.untakenForms = () => untaken.clear();

/** Keeps what was sent from a form for another try, until the service has taken it: then the result is to be called. */
export function keepForm(form: string, values: unknown): () => void {
  untaken.set(form, values);
  return () => void (untaken.get(form) === values && untaken.delete(form));
}

export const forgetForm = (form: string): void => void untaken.delete(form);

/** What that form is to open with, if the service hasn't taken what was sent from it last. */
export const keptForm = <Values>(form: string): Values | undefined => untaken.get(form) as Values | undefined;

/** The newest of the forms whose names begin so, if their values are the ones that are looked for. */
export const newestForm = <Values>(kind: string, isMeant: (values: Values) => boolean): string | undefined =>
  [...untaken].findLast(([form, values]) => form.startsWith(kind) && isMeant(values as Values))?.[0];
