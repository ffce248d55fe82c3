/*
 * Checks when the socket reconnects and what becomes of frames sent without an open connection. A
 * fake takes the place of the browser's WebSocket and records each instance in `made`, so a test
 * can count the attempts and see what each one sent. Fake timers drive the pauses. Every test
 * starts with a new socket, an empty `made` and no known message.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { mirvela } from "../app/mirvela";
import { Socket } from "./socket";

class FakeSocket {
  /**
   * `Socket.send` compares the state with these constants of the global class, so the fake has to
   * carry them.
   */
  static OPEN = 1;
  static CLOSING = 2;
  readyState = 0;
  sent: unknown[] = [];
  onopen?: () => void;
  onclose?: (event: { code: number }) => void;
  onmessage?: (event: { data: string }) => void;

  constructor(readonly address: string) {
    made.push(this);
  }

  send(text: string): void {
    // Keeps the type alone, which is enough to compare order and number.
    this.sent.push(JSON.parse(text).type);
  }

  open(): void {
    this.readyState = 1;
    this.onopen?.();
  }

  /**
   * `Socket` calls this too, after setting the handlers to null, so a close of its own doesn't
   * count as a failure.
   */
  close(): void {
    this.readyState = 3;
    this.onclose?.({ code: 1006 });
  }
}

let made: FakeSocket[];
let socket: Socket;
let lastId: number;
const latest = () => made.at(-1)!;

vi.stubGlobal("WebSocket", FakeSocket);
// `time` follows the faked clock, so advancing the timers also moves the distance between
// restarts.
Object.assign(mirvela, { apiKey: "key", user: { sessionId: "s1" }, time: () => Math.floor(Date.now() / 1000) });

beforeEach(() => {
  vi.useFakeTimers();
  made = [];
  lastId = 0;
  socket = new Socket({
    name: "Chat",
    address: () => "ws://host/",
    sort: () => undefined,
    lastMessageId: () => lastId,
    isUrgent: true,
  });
});

afterEach(() => void vi.useRealTimers());

test("each failure in a row waits a second longer, a minute at most, until a connection opens", () => {
  const pause = () => {
    const start = Date.now();
    latest().close();
    vi.advanceTimersToNextTimer();
    return (Date.now() - start) / 1000;
  };
  socket.createConnection();
  // The last three are the 60th, 61st and 62nd pause, so they show both that 60 is reached and
  // that it isn't passed.
  const pauses = Array.from({ length: 62 }, pause);
  expect([...pauses.slice(0, 3), ...pauses.slice(-3)]).toEqual([1, 2, 3, 60, 60, 60]);
  latest().open();
  expect(pause()).toBe(1);
});

test("what is sent meanwhile goes out once and in order, through a restart too, and doesn't wait for the pause", () => {
  socket.send({ type: "a" });
  // Before the first connection there is neither a pause nor a closing socket, so even an urgent
  // frame only waits in the queue.
  expect(made).toHaveLength(0);
  socket.createConnection();
  latest().close();
  lastId = 12;
  expect(socket.send({ type: "b" })).toBe(false);
  // The first address has no `lastMessageId` because 0 is left out. The second was made by sending
  // "b", without any timer running.
  expect(made.map(({ address }) => address)).toEqual([
    "ws://host/?apiKey=key&sessionId=s1",
    "ws://host/?apiKey=key&sessionId=s1&lastMessageId=12",
  ]);
  socket.restartConnection();
  latest().open();
  expect(socket.send({ type: "c" })).toBe(true);
  vi.runAllTimers();
  expect(made.map(({ sent }) => sent)).toEqual([[], [], ["a", "b", "c"]]);
});

test("after a close on request nothing reconnects, and nothing of the queue reaches the next connection", () => {
  socket.createConnection();
  socket.send({ type: "secret" });
  socket.closeConnection();
  // The network coming back only ends a pause, and the close on request has left none.
  socket.followNetwork(true);
  vi.runAllTimers();
  expect(made).toHaveLength(1);
  socket.createConnection();
  latest().open();
  expect(latest().sent).toEqual([]);
});

test("restarts keep their distance", () => {
  // The steps add up to 0, 100 and 350 seconds. The refused attempt at 100 doesn't move the start
  // of the distance, so the one at 350 passes.
  const counts = [0, 100, 250].map((seconds) => {
    vi.advanceTimersByTime(seconds * 1000);
    socket.restartConnection(300);
    return made.length;
  });
  expect(counts).toEqual([1, 1, 2]);
});

test("a connection that has lost its network isn't trusted with frames", () => {
  socket.createConnection();
  latest().open();
  socket.followNetwork(false);
  // Losing the network has begun a pause, so this frame opens a second connection at once. That
  // one fails before opening, and the frame waits for the third.
  socket.send({ type: "a" });
  latest().close();
  socket.followNetwork(true);
  latest().open();
  expect(made.map(({ sent }) => sent)).toEqual([[], [], ["a"]]);
});
