import { withdrawObjections } from "../../ui/overlays/snackbar";
import { mirvela } from "../mirvela";
import { offerReload } from "../pages/offerReload";
import { indexOrCurrent } from "../pages/pageIndex";
import { attempt } from "../reports/attempt";
import type { ApiAnswer, ApiFailure, MirvelaVars } from "../types";
import type { UncheckedApi } from "./api";
import type { AnswerOf, BatchItem, CallType, EndpointName, Holding, ParamsOf, Target, VersionOf } from "./endpoints";
import { asUpload } from "./upload";

export interface Reactions<Answer> {
  /** If it throws, the user is told and the call ends like a failed one. */
  done?(answer: Answer): void;
  /** What the caller itself answers to the service's error codes; the others get the shared messages. */
  errors?: Record<number, (answer: ApiAnswer) => void>;
  /** After every failure, whoever told the user, and at once after a refusal during a pause (without a failure). */
  failed?(failure?: ApiFailure): void;
  /** How much of an upload has gone out, from 0 to 1. */
  progress?(fraction: number): void;
}

interface Waiting {
  /** The page's loading bar runs until the call has ended. */
  bar?: boolean;
  /** The page waits for this answer with its spinner: its bar ends with the call, and a failure offers "Recargar". */
  fillsPage?: boolean;
}

export type Question<Name extends EndpointName, V, Type> = Target<Name, V, Type> &
  NoInfer<Holding<"params", ParamsOf<Name, V, Type>> & Reactions<AnswerOf<Name, V, Type>>>;

/** A question behind the checked doors, where it no longer matters which endpoint it names. */
export interface AnyQuestion extends Reactions<ApiAnswer>, Waiting {
  name: string;
  version: string;
  params?: object;
  vars?: MirvelaVars;
}

/**
 * Calls an endpoint, as type "get" and method GET unless `vars` say otherwise. It ends with `done` or with `failed`, also when
 * the call is refused or aborted. Returns the request, to abort it, unless it was refused.
 */
export function ask<Name extends EndpointName, V extends VersionOf<Name>, Type extends CallType = "get">(
  question: Question<Name, V, Type> & Waiting,
): XMLHttpRequest | undefined {
  return send(question as AnyQuestion);
}

export function send(question: AnyQuestion): XMLHttpRequest | undefined {
  const { name, version, params = {}, errors = {} } = question;
  const vars: MirvelaVars = { ...question.vars, ...asUpload(params, question.progress) };
  vars.isForm ??= question.bar && vars.type === "set";
  if (vars.isForm) withdrawObjections();
  return follow(question, vars, (done, failed) =>
    (mirvela.api as UncheckedApi)(
      vars,
      name,
      version,
      params,
      done,
      Object.keys(errors).map(Number),
      (answer) => attempt(() => errors[answer.error!.code]?.(answer)),
      (failure) => failed(failure),
    ),
  );
}

/** One endpoint of `askTogether`; its `done` runs when the service has answered it without an error. */
export type Part = BatchItem extends infer Item
  ? Item extends BatchItem
    ? Item & { done?(answer: AnswerOf<Item["page"], Item["version"], "get">): void }
    : never
  : never;

interface Batch extends Waiting, Pick<Reactions<void>, "failed"> {
  parts: Part[];
  vars?: Pick<MirvelaVars, "index" | "allowAnonymous" | "subject" | "brings" | "fillsForm">;
  /** After the parts, whatever became of each; it gets the codes of those that were refused. */
  done?(refusals: number[]): void;
}

/** Asks several endpoints in one call, and ends like `ask`. A part that can't be drawn doesn't keep the others from it. */
export function askTogether(batch: Batch): XMLHttpRequest | undefined {
  const vars = { ...batch.vars };
  const items = batch.parts.map(({ done: _done, ...item }) => item as BatchItem);
  const unanswered = [...batch.parts] as { page: string; done?(answer: ApiAnswer): void }[];
  return follow<number[]>(batch, vars, (done, failed) =>
    mirvela.apiMultiple(
      items,
      vars,
      false,
      (entries) => {
        for (const { source, page } of entries) {
          const place = unanswered.findIndex((part) => part.page === source.page);
          const [part] = place < 0 ? [] : unanswered.splice(place, 1);
          if (page && !page.error?.code) attempt(() => part?.done?.(page));
        }
        done(entries.flatMap(({ page }) => page?.error?.code || []));
      },
      false,
      false,
      failed,
    ),
  );
}

type Start<Answer> = (done: (answer: Answer) => void, failed: (failure?: ApiFailure) => void) => XMLHttpRequest | undefined;

/** Starts a call for the page that `vars` name, and ends that page's waiting however the call ends. */
function follow<Answer>(call: Reactions<Answer> & Waiting, vars: MirvelaVars, start: Start<Answer>): XMLHttpRequest | undefined {
  const index = indexOrCurrent(vars.index);
  const stopBar = () => {
    if (call.bar || call.fillsPage) mirvela.linearLoading(false, index);
  };
  const done = (answer: Answer) => {
    stopBar();
    call.done?.(answer);
  };
  const failed = (failure?: ApiFailure) => {
    stopBar();
    // Whoever aborts a call has asked anew, or has left.
    if (call.fillsPage && failure?.statusText !== "abort") offerReload(index);
    call.failed?.(failure);
  };
  const request = start(done, failed);
  // The bar starts only now: the end of an older call about the same subject has just stopped it.
  if (!request) failed();
  else if (call.bar) mirvela.linearLoading(true, index);
  return request;
}
