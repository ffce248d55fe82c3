/*
 * Checks both ways from a notification to its target: notificationTarget goes by the section of a
 * record, targetOfId by the form of an id. The expected actions come from the same action function
 * that the routing uses, so these rows compare the chosen screen and its parameters, not how a
 * call is written out.
 */
import { expect, test } from "vitest";
import { action, type ValuesOf } from "../../app/actions/action";
import { type NotificationRecord, notificationTarget, targetOfId } from "./notificationTargets";

const open = (...values: ValuesOf<"mirvela.loadPage">) => ({ action: action("mirvela.loadPage", ...values) });
const title = (id: number | string) => ({ action: action("fichasJs.loadFicha", id) });
const link = "https://www.mirvela.example/noticia";
const byLink = { link };
/**
 * Carries a comment id and an activity id, so a row shows which one the type prefers: type 13 in
 * section 1 and type 6 in section 5 open activity 9, the other types here open comment 5.
 */
const comment = { id: 5, activity: { id: 9 } };
const activityPage = open("only_activity", "only_activity--9", { id: 9, commentId: 5 });
const commentPage = open("comment", "comment--5", { id: 5 });

// The rows with a link show where it counts: sections 2, 4, 8 and 13 fall back to it, while 1, 7
// and 9 ignore it.
test.each<[NotificationRecord | undefined, object]>([
  [undefined, { notAction: true }],
  [{}, { notAction: true }],
  [{ link }, byLink],
  [{ section: 1, type: 13, comment }, activityPage],
  [{ section: 1, type: 13, comment: { id: 5 } }, commentPage],
  [{ section: 1, type: 2, comment }, commentPage],
  [{ section: 1, link }, { notAction: true }],
  [{ section: 2, privateMessage: { id: 3 } }, open("private_message", "private_message--3", { id: 3, scrollEnd: true })],
  [{ section: 2, link }, byLink],
  [{ section: 3, type: 1, friendRequest: { by: { id: 4 } } }, open("settings_friend_requests")],
  [{ section: 3, type: 2, friendRequest: { by: { id: 4 } } }, { action: action("actions.loadUser", 4) }],
  [
    { section: 4, recommendation: { by: { id: 4 }, fichas: [{ id: 1 }, { id: 2 }] } },
    open("recommendations", "recommendations", { userId: 4 }),
  ],
  [{ section: 4, recommendation: { fichas: [{ id: 1 }] } }, title(1)],
  [{ section: 4, link, recommendation: { fichas: [] } }, byLink],
  [{ section: 5, type: 6, comment }, activityPage],
  [{ section: 5, type: 1, comment }, commentPage],
  [{ section: 6, list: { id: 8 } }, { action: action("actions.loadList", 8) }],
  [{ section: 7, link }, { notAction: true }],
  [{ section: 8, ficha: { id: 6 } }, title(6)],
  [{ section: 8, link }, byLink],
  [{ section: 9, link }, { emptyLink: true }],
  [{ section: 12, badge: { groupId: 2, value: 10 } }, open("badges", "badges", { groupId: 2, value: 10 })],
  [{ section: 13, link }, byLink],
  [{ section: 13 }, { emptyLink: true }],
])("the record %j leads to %j", (record, target) => {
  expect(notificationTarget(record)).toEqual(target);
});

// The expected text with the escaped quotes is spelled out because actions are run as code: a
// quote in a page id must stay inside the string literal. The last row shows that a trailing space
// already spoils an id.
test.each<[string, string | undefined, object]>([
  ["tv:12:3", "45", title("45")],
  ["tv:12", "", { emptyLink: true }],
  ["tv:x", "45", { emptyLink: true }],
  ["c:1:77", "", { action: action("chatJs.openChat", "1", "77") }],
  ["ts:9:4", undefined, { action: action("fichasJs.openFloatTabsTabId", 9) }],
  ["tv:1", '45");mirvela.logout("', { action: 'fichasJs.loadFicha("45\\");mirvela.logout(\\"")' }],
  ["c:1:77 ", "", { emptyLink: true }],
])("the id %j with page id %j leads to %j", (id, pageId, target) => {
  expect(targetOfId(id, pageId)).toEqual(target);
});
