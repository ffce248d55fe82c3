import { actions } from "../../ui/actions";
import { mirvela } from "../mirvela";
import { offerReload } from "../pages/offerReload";
import { indexOrCurrent } from "../pages/pageIndex";
import type { SharedData } from "../pages/screens";
import type { ApiAnswer, MirvelaVars, PageIndex, Pagination } from "../types";
import { type AnyQuestion, type Reactions, send } from "./ask";
import { toNumber } from "./door";
import type { AnswerOf, CallType, EndpointName, Holding, ParamsOf, Target, VersionOf } from "./endpoints";
import { abortAbout } from "./request";

/** `params` are without `start`, which the loader adds. */
export type PagedList<Name extends EndpointName, V = VersionOf<Name>, Type = "get"> = Target<Name, V, Type> &
  NoInfer<
    Holding<"params", Omit<ParamsOf<Name, V, Type>, "start">> &
      ListReactions<AnswerOf<Name, V, Type>> &
      (AnswerOf<Name, V, Type> extends { pagination?: Pagination } ? unknown : { pagination: unknown })
  >;

interface ListReactions<Answer> extends Pick<Reactions<Answer>, "errors"> {
  /** Tells several lists of one page apart. */
  key?: string;
  /** Selects the list's own end-of-list trigger where a page has several, such as ".comingSoonInfiniteScroll--next". */
  trigger?: string;
  /** The first part is asked for without a `start`. */
  plainFirst?: boolean;
  /** Draws an answer into the page that asked: the whole list, or with `more` what follows the shown part. */
  show(answer: Answer, place: ListPlace): void;
  /** Where the list goes on, for an endpoint that tells it in a way of its own. */
  pagination?(answer: Answer): Pagination;
  /** After a failure, a refusal or an answer that `show` threw on; the shared messages have been shown. */
  failed?(place: ListPlace): void;
}

export type AnyList = Pick<AnyQuestion, "name" | "version" | "params" | "vars"> & ListReactions<ApiAnswer>;

export interface ListPlace {
  index: PageIndex;
  start: number;
  more: boolean;
}

/** What the page's data keeps of a list, under `lists` and the list's key. */
export interface ListState extends Pagination {
  /** Where the part asked for last begins. */
  start: number;
  /** Only the answer to this request counts. */
  request: number;
  loading: boolean;
  /** What the shown titles, reviews and the like have been filtered by, and the tab that stands for it. */
  shownBy?: { filters: SharedData["currentFilters"]; tab: string | null };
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
export function loadList<Name extends EndpointName, V extends VersionOf<Name>, Type extends CallType = "get">(
  list: PagedList<Name, V, Type>,
  more = false,
): void {
  loadAnyList(list as AnyList, more);
}

/** For loaders that have checked the endpoint themselves. */
export function loadAnyList(list: AnyList, more: boolean): void {
  const index = indexOrCurrent(list.vars?.index);
  const data = mirvela.getPageData(index)?.data;
  const known = listState(index, list.key);
  if (!data || (more && (!known || known.loading))) return;

  const start = more ? known!.next : 0;
  const request = ++lastRequest;
  const wasLoading = known?.loading;
  const state = changeState(data, list, { start, request, loading: true });
  const vars: MirvelaVars = { ...list.vars, index, subject: subjectOf(index, list) };
  // What follows the shown part holds nothing that the user could have changed.
  if (start > 0) delete vars.brings;
  const place: ListPlace = { index, start, more: start > 0 };
  const isLatest = () => listState(index, list.key)?.request === request;

  const fail = () => {
    if (!isLatest()) return;
    mirvela.linearLoading(false, index);
    state.loading = false;
    const isEmpty = offerReload(index);
    if (start === 0 && state.shownBy && !isEmpty) {
      // What is still shown goes on by its own filters.
      data.currentFilters = state.shownBy.filters;
      actions.backToTab(index, state.shownBy.tab);
    } else if (start === 0) {
      // What is shown doesn't belong to the new question: the end of the list asks for the first part again.
      state.next = 0;
    }
    setTimeout(() => mirvela.freeInfiniteScroll(index), pauseAfterFailure);
    list.failed?.(place);
  };
  send({
    name: list.name,
    version: list.version,
    params: { ...list.params, start: place.more || !list.plainFirst ? start : undefined },
    vars,
    errors: list.errors,
    done(answer) {
      if (!isLatest()) return;
      mirvela.linearLoading(false, index);
      state.loading = false;
      list.show(answer, place);
      // A page's filters are those of its own list, not of the comments under it.
      if (data.currentFilters && !list.key) {
        state.shownBy = { filters: data.currentFilters, tab: actions.filteringTab(index) };
      }
      continueList(index, list.pagination ? list.pagination(answer) : answer.pagination, list);
    },
    failed: fail,
  });
  // The end of an older request has stopped the bar.
  if (state.loading && wasLoading) mirvela.linearLoading(true, index);
}

/** Notes where a list goes on and arms its end-of-list trigger; screens that show a kept answer again call it themselves. */
export function continueList(index: PageIndex, pagination?: Pagination, list: Pick<AnyList, "key" | "trigger"> = {}): void {
  const data = mirvela.getPageData(index)?.data;
  if (!data) return;
  const [results, next] = [toNumber(pagination?.results), toNumber(pagination?.next)];
  changeState(data, list, { results, next });
  mirvela.activeInfiniteScroll(index, results > next, list.trigger);
}

/** Gives a list up, such as a search whose field was emptied: an answer that is under way is not drawn. */
export function dropList(index: PageIndex, key?: string): void {
  delete mirvela.getPageData(index)?.data.lists?.[keyOf({ key })];
  abortAbout(subjectOf(index, { key }));
}

/** What is known of a list of that page; undefined before its first request. */
export function listState(index: PageIndex, key?: string): ListState | undefined {
  return mirvela.getPageData(index)?.data.lists?.[keyOf({ key })];
}

/** A request under way keeps the state that it has begun with. */
function changeState(data: SharedData, list: Pick<AnyList, "key">, changes: Partial<ListState>): ListState {
  const known = data.lists?.[keyOf(list)] ?? { start: 0, request: 0, loading: false, results: 0, next: 0 };
  const state = Object.assign(known, changes);
  data.lists = { ...data.lists, [keyOf(list)]: state };
  return state;
}

const keyOf = ({ key = "list" }: Pick<AnyList, "key">): string => key;
const subjectOf = (index: PageIndex, list: Pick<AnyList, "key">): string => `list ${index} ${keyOf(list)}`;
