/*
 * Handles friend requests, friendships and blocks between the account that calls and the member
 * named by userId. Each action gets both members and the relations from between(), changes the
 * relations, and answers true or refuses with a code. Requests have a direction, with the sender
 * as first argument and the receiver as second, and so do blocks, with the one who blocks first.
 * Sending and accepting a request also notify the other member.
 */
import { html } from "../../src/app/templates/markup.ts";
import { notify } from "../messaging/notifications.ts";
import { type Call, codes, found, get, refuse, set } from "../server/endpoint.ts";

const BLOCKED_BY_HIM = 43;
const ALREADY_SO = 44;

/** The one who asks, the member whom he names, and what there is between members. */
function between(call: Call<"userId">) {
  const { users, relations } = call.state;
  return { me: call.account, other: found(users.withId(call.number("userId"))), relations };
}

/**
 * Ends the friendship and drops the requests in both directions, so that nothing pending survives
 * the block.
 */
function block({ me, other, relations }: ReturnType<typeof between>): void {
  relations.blocks.add(me, other);
  relations.separate(me, other);
  relations.requests.delete(me, other);
  relations.requests.delete(other, me);
}

get("friend_requests", "v1", ({ account, state }) => ({
  result: state.users.all.filter((other) => state.relations.requests.has(other, account)).map(({ ref }) => ref),
}));

set("answer_friend_request", "v1", (call) => {
  const { me, other, relations } = between(call);
  // The deletion is also the check: without a request from the other member there is nothing to
  // answer. The request is gone whatever the answer, so one that is neither "block" nor "accept"
  // just declines it.
  if (!relations.requests.delete(other, me)) throw refuse(codes.notFound);
  if (call.text("answer") === "block") block(between(call));
  if (call.text("answer") === "accept") {
    relations.befriend(me, other);
    // Both may have asked each other, and the opposite request would otherwise stay pending
    // between friends.
    relations.requests.delete(me, other);
    const texts = { title: html`${me.name}`, text: html`Ha aceptado tu solicitud de amistad` };
    notify(call.state, other, { section: 3, type: 2, ...texts, friendRequest: { by: me.ref } });
  }
  return { result: true };
});

set("send_friend_request", "v1", (call) => {
  const { me, other, relations } = between(call);
  if (relations.blocks.has(other, me)) throw refuse(BLOCKED_BY_HIM);
  // A request in the opposite direction is no obstacle; the two then stand side by side until one
  // is accepted.
  if (relations.requests.has(me, other) || relations.areFriends(me, other)) throw refuse(ALREADY_SO);
  // Asking for friendship lifts the sender's own block on that member.
  relations.blocks.delete(me, other);
  relations.requests.add(me, other);
  const texts = { title: html`${me.name}`, text: html`Te ha enviado una solicitud de amistad` };
  notify(call.state, other, { section: 3, type: 1, ...texts, friendRequest: { by: me.ref } });
  return { result: true };
});

set("remove_friend", "v1", (call) => {
  const { me, other, relations } = between(call);
  relations.separate(me, other);
  return { result: true };
});

set("block_user", "v1", (call) => {
  const { me, other, relations } = between(call);
  if (relations.blocks.has(me, other)) throw refuse(ALREADY_SO);
  block(between(call));
  return { result: true };
});

set("unblock_user", "v1", (call) => {
  const { me, other, relations } = between(call);
  // Lifts the block alone; the friendship and requests that blocking removed do not come back.
  relations.blocks.delete(me, other);
  return { result: true };
});

set("report_user", "v1", (call) => ({ result: Boolean(between(call)) }));
