import { mirvela } from "../mirvela";
import type { ApiAnswer, ApiFailure, MirvelaVars, OptionalIndex, PageIndex } from "../types";

export interface Form {
  /** Endpoint and its version. */
  name: string;
  version: string;
  params?: Record<string, unknown> | string;
  /** Sent as type "set" and method "POST" unless these say otherwise. */
  vars?: MirvelaVars;
  /** Tells forms of one page apart that go to the same endpoint, such as the replies to several comments. */
  key?: string | number;
  done?(answer: ApiAnswer, vars: MirvelaVars): void;
  /** What the form itself answers to the service's error codes; the others get the shared messages. */
  errors?: Record<number, (answer: ApiAnswer, vars: MirvelaVars) => void>;
  /** After every failure, whoever told the user, and after a refusal (without a failure). */
  failed?(failure?: ApiFailure): void;
}

/** Forms whose answer is still to come. */
const underWay = new Set<string>();

/**
 * Sends a form of the current page with its loading bar, one at a time. The bar and the form's lock end with the answer,
 * with a failure and with a refusal alike. Returns whether the form went out.
 */
export function sendForm(form: Form): boolean {
  const vars: MirvelaVars = { type: "set", method: "POST", index: mirvela.currentPageData.index, ...form.vars };
  const lock = lockOf(form.name, form.key, vars.index);
  if (underWay.has(lock)) return false;
  const end = () => {
    underWay.delete(lock);
    mirvela.linearLoading(false, vars.index);
  };
  underWay.add(lock);
  mirvela.linearLoading(true, vars.index);
  const request = mirvela.api(
    vars,
    form.name,
    form.version,
    form.params,
    (answer) => {
      end();
      form.done?.(answer, vars);
    },
    Object.keys(form.errors ?? {}).map(Number),
    (answer) => form.errors![answer.error!.code]!(answer, vars),
    (failure) => {
      end();
      form.failed?.(failure);
    },
  );
  if (request) return true;
  end();
  form.failed?.();
  return false;
}

/** Whether that form of the page, the current one unless told, waits for its answer. */
export function isSending(name: string, key?: string | number, index: PageIndex = mirvela.currentPageData.index): boolean {
  return underWay.has(lockOf(name, key, index));
}

const lockOf = (name: string, key: string | number = "", index: OptionalIndex): string => `${index} ${name} ${key}`;
