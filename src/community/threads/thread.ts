/**
 * All that a screen needs to show comments. It puts `commentBody(config)` into its page, over the whole width (the thread keeps
 * its own side insets), and calls `loadComments(config)`; paging, orders, writing and trying again are the thread's own business.
 * A tab that shows its thread later calls `hideLongComments()` then.
 */
import { action } from "../../app/actions/action";
import { listOf } from "../../app/api/door";
import { type AnyList, continueList, loadList } from "../../app/api/pagedList";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import { indexOrCurrent } from "../../app/pages/pageIndex";
import { html, type Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import type { ApiAnswer, PageIndex, Pagination } from "../../app/types";
import { openAd } from "../../shell/ads/openAd";
import { actions } from "../../ui/actions";
import { comments } from "../comments/cards";
import { appendCards, notShown, replaceCards } from "../comments/place";
import { cacheSubjects, subjectOf } from "../comments/subjects";
import { formKey, threadComposer } from "../composer/forms";
import type { CommentOrder } from "../endpoints";
import { type Comment, commentSections, type ThreadKey } from "../records";
import { rightComment } from "../rightRecords";
import "./thread.css";

registerComponents(import.meta.glob(["./*.hbs", "!./*.page.hbs"], { eager: true }));

/** For a member's comments the section is `commentSections.member`, and `pageId` his id. */
export interface CommentThreadConfig extends ThreadKey {
  /** The page that shows the thread; the current one when absent. */
  index?: PageIndex;
  /** 1 (by date) when absent. */
  order?: number;
  /** The composer and the order bar stand above the list; `notTextarea` leaves the bar alone there. */
  form?: boolean;
  notTextarea?: boolean;
  notAffinity?: boolean;
  placeholder?: string;
  emptyText?: string;
  /** A spinner waits for the first page, in the middle of what the header and `headerExtraSize` more pixels leave. */
  showLoading?: boolean;
  headerExtraSize?: number;
  /** The list goes on as the user scrolls. */
  more?: boolean;
}

interface Thread {
  config: CommentThreadConfig & { index: PageIndex };
  /** What the bar says, and what the cards on screen belong to. Until the user chooses there is no direction. */
  chosen: ThreadOrder;
  shown?: ThreadOrder & { pagination?: Pagination };
  /** The screen's own steps around the first page, until that has come. */
  opening?: Opening;
}

type ThreadOrder = Pick<CommentOrder, "order"> & Partial<CommentOrder>;

interface Opening {
  before?(): void;
  done?(): void;
  fail(refusal?: ApiAnswer): void;
}

declare module "../../app/pages/screens" {
  interface SharedData {
    threads?: Record<string, Thread>;
    /** The service wants no ads beside what the page shows. */
    disableAds?: boolean;
  }
}

const orders = ["Fecha", "Valoración", "Votos", "Afinidad"].map((name, i) => ({ name, order: i + 1 }));
const PAGE_SIZE = 10;

const keyOf = ({ section, pageId }: ThreadKey): string => formKey(section, pageId);
const listOfThread = (thread: ThreadKey) => ({ key: `comments--${keyOf(thread)}`, trigger: ".infiniteScroll--comments" });
const holderOf = ({ config }: Thread) => onPage(config.index, `.commentComments--${keyOf(config)}`);
const isOfMember = ({ section }: ThreadKey): boolean => section >= commentSections.member;

const findThread = (index: PageIndex, section: number, pageId: number): Thread | undefined =>
  mirvela.getPageData(index)?.data.threads?.[keyOf({ section, pageId })];

export function commentBody(config: CommentThreadConfig): Markup {
  const values = {
    order: 1,
    headerExtraSize: 0,
    ...config,
    index: indexOrCurrent(config.index),
    key: keyOf(config),
    composer: !config.notTextarea && threadComposer(config, { label: config.placeholder }),
    orders: config.notAffinity ? orders.slice(0, -1) : orders,
  };
  return mirvela.component("comments_body", values, false);
}

type Then<Config> = (config: Config) => void;

/** Loads a thread's first page; `done` runs once it is drawn. */
export function loadComments<Config extends CommentThreadConfig>(config: Config, done?: Then<Config>, fail?: Then<Config>): void {
  open(config, { done: () => done?.(config), fail: () => fail?.(config) });
}

/**
 * The same for a member's comments. Here `done` runs before they are drawn, so that it can put `commentBody` into the page;
 * `fail` gets the service's answer when he keeps them to himself (codes 42 and 6).
 */
export function loadUserComments<Config extends CommentThreadConfig>(
  config: Config,
  done?: Then<Config>,
  fail?: (refusal: ApiAnswer | undefined, config: Config) => void,
): void {
  open(config, { before: () => done?.(config), fail: (refusal) => fail?.(refusal, config) });
}

function open(config: CommentThreadConfig, opening: Opening): void {
  const index = indexOrCurrent(config.index);
  const data = mirvela.getPageData(index)?.data;
  if (!data) return;
  const thread: Thread = {
    opening,
    config: Object.assign(config, { index }),
    chosen: { order: config.order ?? 1 },
  };
  // When its screen is reloaded, a thread shows its cards until the new ones come.
  if (holderOf(thread)?.querySelector(".comment")) thread.shown = data.threads?.[keyOf(config)]?.shown;
  data.threads = { ...data.threads, [keyOf(config)]: thread };
  actions.formEvents();
  load(thread);
}

function loadMoreComments(index: PageIndex, section: number, pageId: number): void {
  const thread = findThread(index, section, pageId);
  // One whose first page has failed begins anew.
  if (thread) load(thread, Boolean(thread.shown));
}

/** A tap on the chosen order turns it round. */
function commentsOrder(order: number, index: PageIndex, section: number, pageId: number): void {
  const thread = findThread(index, section, pageId);
  if (!thread) return;
  thread.chosen = { order, direction: Number(thread.chosen.order === order && !thread.chosen.direction) };
  showOrder(thread, true);
  load(thread);
}

function showOrder(thread: Thread, waiting: boolean): void {
  const { config, chosen } = thread;
  holderOf(thread)?.classList.toggle("disabled", waiting);
  for (const chip of onPage(config.index, `.commentsOrder--${keyOf(config)}`)?.children ?? []) {
    const active = chip.matches(`.commentsOrder--${chosen.order}`);
    chip.classList.toggle("active", active);
    chip.classList.toggle("reversed", active && chosen.direction === 1);
    chip.setAttribute("aria-pressed", String(active));
  }
}

function load(thread: Thread, more = false): void {
  const { index, section, pageId } = thread.config;
  const { order, direction } = thread.chosen;
  const isOpening = !more && direction === undefined;
  const params = { order, direction: isOpening ? undefined : (direction ?? 0), limit: PAGE_SIZE };
  let refusal: ApiAnswer | undefined;
  const refused = (answer: ApiAnswer) => {
    refusal = answer;
  };
  const list = {
    ...listOfThread(thread.config),
    plainFirst: true,
    vars: { index, allowAnonymous: true, brings: ["comment"] },
    show: (answer: ApiAnswer<Comment[]>, place: { more: boolean }) => show(thread, answer, place.more),
    pagination: ({ pagination }: ApiAnswer) => (thread.config.more && pagination) || { results: 0, next: 0 },
    failed: (place: { more: boolean }) => void (place.more || failed(thread, refusal)),
  } satisfies Partial<AnyList>;
  if (isOfMember(thread.config)) {
    const errors = { 6: refused, 42: refused };
    const ofMember = { userId: pageId, ...params, order: isOpening ? undefined : order };
    loadList({ ...list, name: "user_comments", version: "v1", params: ofMember, errors }, more);
  } else loadList({ ...list, name: "comments", version: "v1.1", params: { section, pageId, ...params } }, more);
}

function show(thread: Thread, { result, pagination }: ApiAnswer<Comment[]>, more: boolean): void {
  const { config, opening } = thread;
  thread.opening = undefined;
  opening?.before?.();
  thread.shown = { ...thread.chosen, pagination: config.more ? pagination : undefined };
  const holder = holderOf(thread);
  if (!holder) return;
  const records = listOf(rightComment)(result);
  const draw = (list: Comment[]) => (isOfMember(config) ? userComments(list, config.emptyText) : comments(list, config));
  if (more) {
    const added = notShown(records, holder, "comment");
    if (added.length) appendCards(holder, draw(added));
    return;
  }
  showOrder(thread, false);
  if (records.length && !isOfMember(config)) showAd(config.index);
  replaceCards(holder, draw(records));
  opening?.done?.();
}

/** The thread goes on as it stands on screen; while its list has never come, it offers another try. */
function failed(thread: Thread, refusal?: ApiAnswer): void {
  const { config, shown } = thread;
  if (shown) {
    thread.chosen = { order: shown.order, direction: shown.direction };
    continueList(config.index, shown.pagination, listOfThread(config));
  }
  showOrder(thread, false);
  const holder = holderOf(thread);
  const again = action("actions.loadMoreComments", config.index, config.section, config.pageId);
  if (holder && !shown) {
    // The user's own comment may be there before the list.
    holder.querySelector(":scope > :not(.comment)")?.remove();
    const button = html`<div class="commentsWaiting"><button type="button" class="button outlined touchEffect" data-onclick="${again}">Recargar</button></div>`;
    holder.insertAdjacentHTML("beforeend", button);
  }
  thread.opening?.fail(refusal);
}

function showAd(index: PageIndex): void {
  const slot = onPage(index, ".webViewBanner--commentsTop.hidden");
  const { index: current, data } = mirvela.currentPageData;
  if (!slot || index !== current || data.disableAds || !mirvela.admobid || !mirvela.webViewAd) return;
  slot.classList.remove("hidden");
  openAd(slot, "commentsTop", "horizontal");
}

/** Comments from anywhere, each under what it is about, for a holder of the class `commentComments`. */
export function userComments(list: Comment[], emptyText = "Este usuario no ha realizado ningún comentario."): Markup {
  const records = listOf(rightComment)(list);
  cacheSubjects(records);
  const entries = records.map((comment) => {
    const subject = subjectOf(comment.section, comment);
    const onclick = comment.section !== commentSections.person && (subject?.openPart ?? subject?.open);
    return { subject: subject && !subject.isMember && { ...subject, onclick }, html: comments([comment]) };
  });
  return mirvela.component("comments_user", { comments: entries, emptyText }, false);
}

const members = { commentBody, loadComments, loadUserComments, userComments, loadMoreComments, commentsOrder };
type Own = typeof members;
declare module "../../ui/actions" {
  interface Actions extends Own {}
}
Object.assign(actions, members);
