/*
 * Puts requests straight to `answer`, without HTTP, and checks the codes and results that come
 * back. Each test gets a new State at a fixed time, so scores, sessions and seen episodes don't
 * leak from one test to the next. `request` builds what the app would have sent, and `ask` answers
 * it against that state.
 */
import { beforeEach, describe, expect, test } from "vitest";
import type { ApiAnswer } from "../../src/app/types";
import { accepted, answer, batchParts } from "./api";
import "./start";
import type { ApiRequest } from "./request";
import { State } from "./state";
import { decode } from "./wire";

let state: State;
beforeEach(() => {
  // Months count from 0, so this is 21:00 local time on 12 May 2026, in seconds.
  state = new State(new Date(2026, 4, 12, 21).getTime() / 1000);
});

/**
 * Reads the session from the current state on each call, so it works only once beforeEach has run.
 * `more` is spread last and replaces any default.
 */
const request = (name: string, version: string, query = "", more: Partial<ApiRequest> = {}): ApiRequest => ({
  type: "get",
  name,
  version,
  session: state.users.withLogin("demo")!.sessionId,
  anonymous: false,
  batch: false,
  parameters: decode(new URLSearchParams(query)),
  files: {},
  ...more,
});

const ask = (...asked: Parameters<typeof request>) => answer(request(...asked), state) as ApiAnswer<any>;

describe("the wire form", () => {
  test("one level of brackets makes lists and records", () => {
    const parameters = decode(new URLSearchParams("a=1&genres[0]=4&genres[1]=9&hidden[12]=1&__proto__[x]=1"));
    expect(parameters).toMatchObject({ a: "1", genres: { 0: "4", 1: "9" }, hidden: { 12: "1" } });
    // Had the decoder written through `__proto__`, x would now sit on Object.prototype and show up
    // on this empty object.
    expect(({} as Record<string, unknown>).x).toBeUndefined();
  });

  test("a batch answers every part for itself, under the name it was asked for", () => {
    const pages = [
      { page: "genres", version: "1" },
      { page: "nothing", version: "1" },
      { page: "explore", version: "2", get: { limit: 3, genres: [6] } },
    ];
    const parts = batchParts(request("multi_requests", "v1", `pages=${encodeURIComponent(JSON.stringify(pages))}`));
    const answers = parts.map((part) => answer(part.request, state));
    expect(parts.map((part) => part.source)).toEqual(pages);
    // The unknown page gets 6 (`codes.notFound`), and the parts around it are answered all the
    // same.
    expect(answers.map(({ error }) => error?.code)).toEqual([0, 6, 0]);
    expect(answers[2]?.result).toHaveProperty("fichas.length", 3);
    // A refused part doesn't make the batch a refusal: the outer code stays 0.
    expect(accepted({ result: answers }).error).toEqual({ code: 0 });
  });
});

describe("who may ask", () => {
  // Without a user, an endpoint that isn't open is refused if a session was sent or `anonymous` is
  // false. Only the first case avoids both.
  test.each([
    ["without an account where the app says so", { session: "", anonymous: true }, 0],
    ["without an account and without saying so", { session: "", anonymous: false }, 3],
    ["with a session that is gone", { session: "gone", anonymous: false }, 3],
  ])("%s", (_case, who, code) => {
    expect(ask("explore", "v2", "", who).error?.code).toBe(code);
  });

  // The %20 decodes to a single space, and a blank name has a code of its own, apart from an
  // unknown name and a wrong password.
  test.each([
    ["username=demo&password=demo", 0],
    ["username=%20&password=demo", 8],
    ["username=nadie&password=demo", 9],
    ["username=demo&password=otra", 10],
  ])("login with %s", (form, code) => {
    expect(ask("login", "v1", form, { session: "" }).error?.code).toBe(code);
  });

  test("signing out ends the session until the next sign-in", () => {
    ask("logout", "v1");
    expect(ask("explore", "v2").error?.code).toBe(3);
    ask("login", "v1", "username=demo&password=demo", { session: "" });
    // `request` looks the session up again here, so the check holds even if signing in gave the
    // user a new one.
    expect(ask("explore", "v2").error?.code).toBe(0);
  });
});

describe("what a user does with titles", () => {
  // The high limit keeps the wanted title from falling off the first page.
  const find = (id: number) => ask("explore", "v2", "limit=5000").result.fichas.find((ficha: { id: number }) => ficha.id === id);

  test("a score changes everybody's average and goes back with it", () => {
    const before = find(2);
    ask("rating_ficha", "v1.1", "fichaId=2&rating=4.5", { type: "set" });
    const rated = find(2);
    expect(rated).toMatchObject({ votes: before.votes + 1, user: { rating: 4.5 } });
    // The old sum plus the new score, over one more vote: an average of 8 from 9 votes would
    // become (72 + 4.5) / 10 = 7.65.
    expect(rated.rating).toBeCloseTo((before.rating * before.votes + 4.5) / rated.votes, 8);
    ask("delete_rating_ficha", "v1", "fichaId=2", { type: "set" });
    expect(find(2).rating).toBeCloseTo(before.rating, 8);
  });

  test("what is not out yet can't be rated, and the refusal says when it comes", () => {
    const coming = state.catalogue.titles.find((title) => title.run?.status === 5)!;
    const refused = ask("rating_ficha", "v1.1", `fichaId=${coming.id}&rating=8`, { type: "set" });
    expect(refused.error?.code).toBeGreaterThan(0);
    expect(refused.result.date.unix).toBe(coming.released);
    expect(refused.result.episode).toMatchObject({ season: 1, episodeText: "01" });
    // Moves the clock to one second past the release; the same request then goes through.
    state.clock.advance(coming.released - state.clock.now() + 1);
    expect(ask("rating_ficha", "v1.1", `fichaId=${coming.id}&rating=8`, { type: "set" }).error?.code).toBe(0);
  });

  test("seen episodes move the pending one, up to the last that is out", () => {
    // Another user than the default one, so the session has to be passed with each request.
    const { sessionId: session } = state.users.withLogin("nuevo")!;
    const next = () => ask("ficha_pending_episode", "v1", "fichaId=1", { session }).result.ficha?.episode.id;
    const first = next();
    const { pending } = ask("mark_episode", "v1.1", `episodeId=${first}&forceMark=1`, { type: "set", session }).result;
    expect(next()).toBe(pending);
    // Episodes dated after the service's present stay out, as the pending one only moves up to the
    // last that is out.
    const released = state.catalogue.episodesOf(state.catalogue.title(1)!).filter(({ date }) => date <= state.clock.now());
    // Gives `episodesId[0]=…&episodesId[1]=…`, the bracket form that decodes into a list.
    const all = released.map(({ id }, i) => `episodesId[${i}]=${id}`).join("&");
    const marked = ask("mark_episodes", "v1.1", `${all}&forceMark=1`, { type: "set", session });
    // 0 stands for no pending episode, and the next request then has no `ficha` to show.
    expect(marked.result.fichas).toEqual([{ id: 1, pendingEpisode: 0 }]);
    expect(next()).toBeUndefined();
    const [title] = ask("explore", "v2", "limit=1", { session }).result.fichas;
    expect(title).toMatchObject({ id: 1, user: { viewedAvailableEpisodes: released.length } });
  });
});
