/*
 * Serves the two kinds of recommendation, those that friends send and those worked out from the
 * user's own scores, and lets the user send, delete or renew them. Both lists pass through the
 * same filter and are then paged separately. The lists themselves are kept by `recommendationsOf`
 * and `affinityOf`.
 */
import { html } from "../../src/app/templates/markup.ts";
import type { Title } from "../catalogue/title.ts";
import { matches, readFilter } from "../filters/titleFilter.ts";
import { notify } from "../messaging/notifications.ts";
import { get, set } from "../server/endpoint.ts";
import { toFicha } from "../titles/fichas.ts";
import { titleOf } from "../titles/titles.endpoints.ts";
import { affinityOf, makeAffinity, recommendationsOf } from "./recommendations.ts";

get("recommendations", "v1", (call) => {
  const { state, account } = call;
  const filter = readFilter(call, []);
  const passes = (title: Title) => matches(title, title, filter, state.clock.now());
  const from = call.number("userId");
  const received = recommendationsOf(state).to(account);
  // Without a `userId` the number is 0, and the recommendations of all friends are shown.
  const friends = call.page(received.filter(({ by, title }) => passes(title) && (!from || by.id === from)));
  // `scores` tells how many scores the list was made from. If that was 12 and the library now
  // holds 13, the answer says that an update is available; the list itself stays as it is until
  // `generate_affinity` is called.
  const { titles, scores } = affinityOf(state, account);
  const affinity = call.page(titles.filter(passes));
  return {
    result: {
      friends: {
        fichas: friends.items.map(({ id, by, title }) => ({ ...toFicha(title, call), recommendationId: id, by: by.ref })),
        pagination: friends.pagination,
      },
      affinity: {
        fichas: affinity.items.map((title) => toFicha(title, call)),
        pagination: affinity.pagination,
        availableUpdate: scores !== account.library.titleScores.size,
      },
    },
  };
});

set("delete_recommendation", "v1", (call) => {
  // The account goes with the id, so nobody can delete what was recommended to somebody else.
  recommendationsOf(call.state).delete(call.account, call.number("recommendationId"));
  return { result: true };
});

set("generate_affinity", "v1", ({ state, account }) => {
  makeAffinity(state, account);
  return { result: true };
});

set("recommend", "v1", (call) => {
  const { state, account } = call;
  const title = titleOf(call, call.number("fichaId"));
  // Starting from the account's friends leaves out ids of strangers, and a repeated id still
  // reaches the friend once.
  for (const friend of state.relations.friendsOf(account).filter(({ id }) => call.numbers("friendsId").includes(id))) {
    recommendationsOf(state).add(account, friend, title);
    // The title's record is built with the friend as its user, since it is the friend who will see
    // it.
    notify(state, friend, {
      section: 4,
      title: html`Nueva recomendación`,
      text: html`${account.name} te recomienda <b>${title.name}</b>`,
      recommendation: { by: account.ref, fichas: [toFicha(title, { state, user: friend })] },
    });
  }
  return { result: true };
});
