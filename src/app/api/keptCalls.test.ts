/*
 * Runs the real `keepCall` and `sendKeptCalls` through simulated restarts. What they store ends up
 * in `written`, from which `startAgain` fills the storage data before sending. `send` is mocked,
 * so a call sent again ends only when the test calls its `done`.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { platform } from "../../platform";
import { mirvela } from "../mirvela";
import { send } from "./ask";
import { keepCall, sendKeptCalls } from "./keptCalls";

vi.mock("./ask");
vi.stubGlobal("navigator", { onLine: true });

const DAY = 24 * 3600;
let now: number;
let written: string;

beforeEach(() => {
  vi.clearAllMocks();
  now = 1000;
  const set = async (_key: string, text: string) => {
    written = text;
  };
  Object.assign(platform, { keyValue: { set } });
  // `sleep` never ends, so `await told` can finish only through the calls themselves, not through
  // the time limit.
  Object.assign(mirvela, { allStorageData: {}, user: { id: 7 }, time: () => now, sleep: () => new Promise(() => {}) });
});

/** The app is closed, and finds in the store what it has written there. */
function startAgain(): ReturnType<typeof sendKeptCalls> {
  mirvela.allStorageData = { unansweredCalls: JSON.parse(written.replace("json:string", "")) };
  return sendKeptCalls(() => {});
}

const keep = (name: string) => keepCall({ name, version: "v1", params: { id: 4 }, vars: { subject: name, index: 3 } });
const sent = () => vi.mocked(send).mock.calls.map(([question]) => question);

test("a new start sends what has had no answer, in its order, and again until it has one", async () => {
  keep("first");
  const answered = keep("second");
  keep("third");
  answered();
  // `done` ends the waiting but leaves the call in the store, so the second start finds the same
  // two.
  for (let starts = 0; starts < 2; starts++) {
    vi.mocked(send).mockClear();
    const told = startAgain();
    expect(sent()).toMatchObject([
      { name: "first", version: "v1", params: { id: 4 }, vars: { subject: "first" } },
      { name: "third" },
    ]);
    expect(sent()[0]!.vars).not.toHaveProperty("index");
    for (const { done } of sent()) done?.({ result: null });
    await told;
  }
  // What goes out again is the same call, not one more.
  keepCall(sent()[0] as Parameters<typeof keepCall>[0])();
  // The question carries `keptAs`: `keepCall` added nothing, and the function it returned removed
  // the entry with that id.
  expect(written).not.toContain("first");
});

test("a newer call takes the place of an older one about the same, also of a window that has been closed", () => {
  keep("first");
  keep("second");
  startAgain();
  keepCall({ name: "newer", version: "v1", params: {}, vars: { subject: "first" } });
  expect(JSON.parse(written.replace("json:string", "")).map(({ name }: { name: string }) => name)).toEqual(["second", "newer"]);
});

// The age must stay below the lifetime: at exactly 604800 seconds, 7 * 86400, the call is already
// dropped.
test.each<[what: string, change: () => void]>([
  ["another user has signed in", () => Object.assign(mirvela, { user: { id: 8 } })],
  ["a week has passed", () => (now += 7 * DAY)],
])("nothing is sent, then or later, and nobody waits, when %s", (_what, change) => {
  keep("first");
  change();
  expect(startAgain()).toBeUndefined();
  expect(sent()).toEqual([]);
  expect(written).toBe("json:string[]");
});
