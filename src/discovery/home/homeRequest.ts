/** The one request of the home screen. It stands apart from the screen, so that it can go out before that script has come. */
import { askTogether, type Part } from "../../app/api/ask";
import type { ResultOf } from "../../app/api/endpoints";
import { mirvela } from "../../app/mirvela";
import type { PageIndex } from "../../app/types";

export const homeCollections = ["episode:pending", "movie:pending"];

const parts = [
  { page: "highlighted_content", version: "v1.2" },
  { page: "popular_fichas", version: "v1", get: { limit: 20 } },
  { page: "upcoming_tv_broadcasts", version: "v1.1" },
  { page: "activity", version: "v1.2", get: { limit: 4 } },
  { page: "my_fichas", version: "v2", get: { onlySections: homeCollections } },
  { page: "system_messages", version: "v1" },
  { page: "user_tabs", version: "v1" },
] as const satisfies Part[];

/** The result of each part that the service has answered. */
export type HomeAnswer = { [Name in (typeof parts)[number]["page"]]?: ResultOf<Name> } & {
  /** There is nothing worth drawing. */
  isUnavailable?: boolean;
};

/** It is when more parts than this are refused by that code. */
const [UNAVAILABLE, MOST_UNAVAILABLE] = [50, 5];

/** Nothing after a failure, and "aborted" when a newer request or another user has taken its place. */
type Outcome = HomeAnswer | "aborted" | undefined;

type Draw = (outcome: Outcome) => void;

interface Early {
  sessionId?: string;
  draw: Draw;
  whenAnswered(draw: Draw): void;
}

let ahead: Early | undefined;

export function askForHomeAhead(): void {
  // The answer and the screen: whichever comes first waits for the other.
  const early: Early = {
    sessionId: mirvela.user?.sessionId,
    draw(outcome) {
      early.whenAnswered = (draw) => draw(outcome);
    },
    whenAnswered(draw) {
      early.draw = draw;
    },
  };
  ahead = early;
  send(0, (outcome) => early.draw(outcome));
}

/** The service has heard of something only now. A home that is there has been asked for without it. */
export async function renewHome(): Promise<void> {
  // While the start still waits for the screens, home is on its way already, and opens before this goes on.
  await mirvela.loadScreens(true);
  if (mirvela.currentPageData.page === "home") mirvela.reloadPage(false);
  // Behind another page it reloads when the user returns, as if he had chosen another order of its sections.
  for (const { page, index } of mirvela.history) if (page === "home") mirvela.changePageData(index, ["order"], "older");
}

/** `draw` runs before the call has ended, since what the user has changed meanwhile is forgotten then. */
export function askForHome(index: PageIndex, draw: Draw): void {
  const early = ahead;
  ahead = undefined;
  // A link may have opened another page first, on which the user has changed things since.
  if (early && index === 0 && early.sessionId === mirvela.user?.sessionId) {
    // Once the page has opened: what that measures would lay the whole of home out in between.
    queueMicrotask(() => early.whenAnswered(draw));
  } else send(index, draw);
}

function send(index: PageIndex, draw: Draw): void {
  const answer: Record<string, unknown> = {};
  askTogether({
    vars: { index, subject: `home ${index}`, brings: ["activity", "comment", "episodes of", "tv marks"] },
    parts: parts.map((part) => ({
      ...part,
      done: ({ result }: { result: unknown }) => Object.assign(answer, { [part.page]: result }),
    })),
    done(refusals) {
      answer.isUnavailable = refusals.filter((code) => code === UNAVAILABLE).length > MOST_UNAVAILABLE;
      draw(answer);
    },
    failed: (failure) => draw(failure?.statusText === "abort" ? "aborted" : undefined),
  });
}
