import { mirvela } from "../mirvela";
import { offerReload } from "../pages/offerReload";
import { indexOrCurrent } from "../pages/pageIndex";
import type { ApiAnswer, MirvelaVars, PageIndex, Pagination } from "../types";

export interface PagedList {
  /** Endpoint and its version. */
  name: string;
  version: string;
  /** Without `start`, which the loader adds. */
  params?: Record<string, unknown>;
  vars?: MirvelaVars;
  /** Tells several lists of one page apart. */
  key?: string;
  /** Selects the list's own end-of-list trigger where a page has several, such as ".comingSoonInfiniteScroll--next". */
  trigger?: string;
  /** Draws an answer into the page that asked: the whole list, or with `more` what follows the shown part. */
  show(answer: ApiAnswer, place: ListPlace): void;
  /** After a failure or a refusal; the shared messages have been shown. */
  failed?(place: ListPlace): void;
}

export interface ListPlace {
  index: PageIndex;
  start: number;
  more: boolean;
  vars: MirvelaVars;
}

/** What the page's data keeps of a list, under `lists` and the list's key. */
export interface ListState extends Pagination {
  /** Where the part asked for last begins. */
  start: number;
  /** Only the answer to this request counts. */
  request: number;
  loading: boolean;
}

declare module "../pages/screens" {
  interface SharedData {
    lists?: Record<string, ListState>;
  }
}

/** A failed end of a list may be asked for again after this pause, so that scrolling there doesn't ask without end. */
const pauseAfterFailure = 1000;

let lastRequest = 0;

/**
 * Asks for the first part of a list, or with `more` for the part after the shown one. A newer first part replaces what is
 * under way; `more` waits for its end. The page's loading bar ends with every answer.
 */
export function loadList(list: PagedList, more = false): void {
  const index = indexOrCurrent(list.vars?.index);
  const data = mirvela.getPageData(index)?.data;
  const known = listState(index, list.key);
  if (!data || (more && (!known || known.loading))) return;

  const start = more ? known!.next : 0;
  const request = ++lastRequest;
  const state: ListState = { results: 0, next: 0, ...known, start, request, loading: true };
  data.lists = { ...data.lists, [keyOf(list)]: state };
  const vars = { ...list.vars, index, start, subject: `list ${index} ${keyOf(list)}` };
  const place: ListPlace = { index, start, more: start > 0, vars };
  const isLatest = () => listState(index, list.key)?.request === request;

  const fail = () => {
    if (!isLatest()) return;
    state.loading = false;
    // What is shown doesn't belong to the new question: the end of the list asks for the first part again.
    if (start === 0) state.next = 0;
    setTimeout(() => mirvela.freeInfiniteScroll(index), pauseAfterFailure);
    offerReload(index);
    list.failed?.(place);
  };
  const sent = mirvela.api(
    vars,
    list.name,
    list.version,
    { ...list.params, start },
    (answer) => {
      if (!isLatest()) return;
      mirvela.linearLoading(false, index);
      state.loading = false;
      list.show(answer, place);
      continueList(index, answer.pagination, list);
    },
    false,
    false,
    fail,
  );
  if (sent) {
    // The end of an older request has stopped it.
    if (known?.loading) mirvela.linearLoading(true, index);
    return;
  }
  mirvela.linearLoading(false, index);
  fail();
}

/** Notes where a list goes on and arms its end-of-list trigger; screens that show a kept answer again call it themselves. */
export function continueList(
  index: PageIndex,
  pagination: Pagination = { results: 0, next: 0 },
  list: Pick<PagedList, "key" | "trigger"> = {},
): void {
  const data = mirvela.getPageData(index)?.data;
  if (!data) return;
  const { results, next } = pagination;
  const state: ListState = { start: 0, request: 0, loading: false, ...listState(index, list.key), results, next };
  data.lists = { ...data.lists, [keyOf(list)]: state };
  mirvela.activeInfiniteScroll(index, results > next, list.trigger);
}

/** What is known of a list of that page; undefined before its first request. */
export function listState(index: PageIndex, key?: string): ListState | undefined {
  return mirvela.getPageData(index)?.data.lists?.[keyOf({ key })];
}

const keyOf = ({ key = "list" }: Pick<PagedList, "key">): string => key;
