/** Forms that stand on a page, which may be left and opened again while what was sent from them is on its way. */
import { mirvela } from "../../app/mirvela";
import type { PageIndex } from "../../app/types";
import { isDifferent } from "../../app/values/isDifferent";
import { forgetForm, keepForm, keptForm } from "./keptForms";

/** What waits for its answer, with the pages that were opened again meanwhile and whose bar runs for it, too. */
const underWay = new Map<unknown, PageIndex[]>();

interface Sending {
  /** The service has it. */
  taken(): void;
  failed(): void;
}

/**
 * Keeps what is sent from the current page's form for another try, until the service has taken it. Answers nothing while the
 * same is on its way from another page: sent twice, it would stand there twice.
 */
export function startSending(form: string, values: object): Sending | undefined {
  const kept = keptForm(form);
  const pages = underWay.get(kept);
  if (pages && !isDifferent(kept, values)) {
    const { index } = mirvela.currentPageData;
    pages.push(index);
    mirvela.linearLoading(true, index);
    return undefined;
  }
  const forget = keepForm(form, values);
  underWay.set(values, []);
  const failed = () => {
    for (const index of underWay.get(values) ?? []) mirvela.linearLoading(false, index);
    underWay.delete(values);
  };
  return {
    failed,
    taken() {
      failed();
      forget();
    },
  };
}

/** What was not taken doesn't come back once the user has given it up. */
export function giveUpForm(form: string): void {
  if (!underWay.has(keptForm(form))) forgetForm(form);
}
