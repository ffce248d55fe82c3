import { mirvela } from "../mirvela";
import type { MirvelaVars, OptionalIndex, PageIndex } from "../types";
import { type AnyQuestion, type Question, send } from "./ask";
import type { CallType, EndpointName, VersionOf } from "./endpoints";

interface Form {
  /** Tells forms of one page apart that go to the same endpoint, such as the replies to several comments. */
  key?: string | number;
}

/** Forms whose answer is still to come. */
const underWay = new Set<string>();

/**
 * Sends a form of the current page with its loading bar, one at a time, as type "set" and method POST unless `vars` say
 * otherwise. The bar and the form's lock end with the answer, with a failure and with a refusal alike. Returns whether the form
 * went out.
 */
export function sendForm<Name extends EndpointName, V extends VersionOf<Name>, Type extends CallType = "set">(
  checked: Question<Name, V, Type> & Form,
): boolean {
  const form = checked as AnyQuestion & Form;
  const vars: MirvelaVars = { type: "set", method: "POST", isForm: true, index: mirvela.currentPageData.index, ...form.vars };
  const lock = lockOf(form.name, form.key, vars.index);
  if (underWay.has(lock)) return false;
  underWay.add(lock);
  const request = send({
    ...form,
    vars,
    bar: true,
    done(answer) {
      underWay.delete(lock);
      form.done?.(answer);
    },
    failed(failure) {
      underWay.delete(lock);
      form.failed?.(failure);
    },
  });
  return Boolean(request);
}

/** Whether that form of the page, the current one unless told, waits for its answer. */
export function isSending(name: EndpointName, key?: string | number, index: PageIndex = mirvela.currentPageData.index): boolean {
  return underWay.has(lockOf(name, key, index));
}

const lockOf = (name: string, key: string | number = "", index: OptionalIndex): string => `${index} ${name} ${key}`;
