import { mirvela } from "../app/mirvela";

export interface Socket {
  createConnection(lastMessageId?: number | false): void;
  /** Closes for good, until the next `createConnection` or restart. */
  closeConnection(): void;
  /** Connects anew, unless the last restart was less than `minSeconds` ago. */
  restartConnection(minSeconds?: number | false): void;
  /** Sets the handler of an event; there is one for each name. */
  addEvent(name: string, handler: (value: any) => void): void;
}

export interface SocketOptions {
  address(): string;
  /** Which event a frame belongs to, and what its handler gets. */
  sort(frame: any): [event: string, value: unknown] | undefined;
  /** What the handlers hear when the connection is closed on request. */
  farewell?: [event: string, value: unknown];
}

/** A lasting connection to the service. After the nth failure in a row it waits n seconds, a minute at most. */
export function socket({ address, sort, farewell }: SocketOptions): Socket {
  const handlers = new Map<string, (value: any) => void>();
  let connection: WebSocket | undefined;
  let retry: ReturnType<typeof setTimeout> | undefined;
  let failures = 0;
  let lastRestart = 0;

  const tell = (message: [event: string, value: unknown] | undefined) => message && handlers.get(message[0])?.(message[1]);

  /** Leaves the connection without its later events meaning anything. */
  function drop(): void {
    clearTimeout(retry);
    const old = connection;
    connection = undefined;
    old?.close();
  }

  function connect(lastMessageId: number | false = false): void {
    drop();
    const query = new URLSearchParams({ apiKey: mirvela.apiKey, sessionId: mirvela.user?.sessionId ?? "" });
    if (lastMessageId) query.set("lastMessageId", String(lastMessageId));
    const opened = new WebSocket(`${address()}?${query}`);
    connection = opened;
    opened.onopen = () => {
      failures = 0;
    };
    opened.onmessage = ({ data }) => {
      const frame = readFrame(data);
      if (frame) tell(sort(frame));
    };
    opened.onclose = () => {
      if (opened !== connection) return;
      failures = Math.min(failures + 1, 60);
      retry = setTimeout(connect, failures * 1000);
    };
  }

  return {
    createConnection: connect,
    closeConnection() {
      tell(farewell);
      drop();
    },
    restartConnection(minSeconds = false) {
      const now = mirvela.time();
      if (minSeconds && now - lastRestart < minSeconds) return;
      lastRestart = now;
      failures = 0;
      connect();
    },
    addEvent(name, handler) {
      handlers.set(name, handler);
    },
  };
}

/** What can't be read is nothing that the user could do anything about. */
function readFrame(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    console.warn("A frame of the service was no JSON");
  }
}
