import { mirvela } from "../app/mirvela";

/** One JSON text, in either direction. */
export interface SocketFrame {
  section?: string;
  type?: string;
  mode?: string;
}

export interface SocketOptions {
  /** What the console calls it. */
  name: string;
  address(): string;
  /** The event that a frame belongs to, and what its handler gets; nothing for a frame that is none of the app's business. */
  sort(frame: any): [event: string, value: unknown] | undefined;
  /** What the handlers hear when the connection is closed on request. */
  farewell?: [event: string, value: unknown];
  /** The newest message that the app knows, so that the service sends those after it. */
  lastMessageId?(): number;
  /** Somebody waits for what is sent here, so a frame doesn't sit out the pause between two attempts. */
  isUrgent?: boolean;
  /** Both sockets go down together, so one of them telling the console is enough. */
  logsClosures?: boolean;
}

interface Statistics {
  dateNow?: number;
  debug_executions?: Record<string, number>;
  debug_executions_per_second?: Record<string, number>;
}

/**
 * A lasting connection to the service. After the nth failure in a row it waits n seconds, a minute at most. Besides the events
 * of its frames it has "open" and "lost"; after the latter no answer to what has gone out will come.
 */
export class Socket {
  /** What has not gone out yet, in its order. */
  readonly sendQueue: SocketFrame[] = [];
  private readonly events = new Map<string, (value: any) => void>();
  private connection?: WebSocket;
  private retry?: ReturnType<typeof setTimeout>;
  private consecutiveClosures = 0;
  private lastRestart?: number;
  private statsLast?: Statistics;

  constructor(private readonly options: SocketOptions) {}

  /** Sets the handler of an event; there is one for each name. */
  addEvent(name: string, handler: (value: any) => void): void {
    this.events.set(name, handler);
  }

  createConnection(lastMessageId = this.options.lastMessageId?.()): void {
    this.drop();
    const query = new URLSearchParams({ apiKey: mirvela.apiKey, sessionId: mirvela.user?.sessionId ?? "" });
    if (lastMessageId) query.set("lastMessageId", String(lastMessageId));
    const connection = new WebSocket(`${this.options.address()}?${query}`);
    this.connection = connection;
    connection.onopen = () => {
      this.sendProcessQueue();
      this.consecutiveClosures = 0;
      this.tell("open");
    };
    connection.onmessage = ({ data }) => this.receive(data);
    // An error is always followed by this.
    connection.onclose = ({ code }) => {
      this.retryConnection();
      if (this.options.logsClosures) console.debug(`WebSocket Closed ${code} - new connection in ${this.consecutiveClosures}s`);
    };
  }

  /** Closes until the next login. What still waits must not go out in the name of whoever that is. */
  closeConnection(): void {
    if (this.options.farewell) this.tell(...this.options.farewell);
    this.sendQueue.length = 0;
    this.drop();
  }

  /** Connects anew, unless the last restart was less than `minSeconds` ago. */
  restartConnection(minSeconds: number | false = false): void {
    const now = mirvela.time();
    if (minSeconds && this.lastRestart !== undefined && now - this.lastRestart < minSeconds) return;
    this.lastRestart = now;
    this.connectNow();
  }

  /** A connection that has lost its network looks open for minutes, and swallows what is sent. */
  followNetwork(isOnline: boolean): void {
    if (isOnline && this.retry) this.connectNow();
    else if (!isOnline && this.connection) this.retryConnection();
  }

  /** Answers whether the frame went out now; if not, it does with the next connection. */
  send<Frame extends SocketFrame>(frame: Frame): boolean {
    this.sendQueue.push(frame);
    const state = this.connection?.readyState;
    if (state === WebSocket.OPEN) this.sendProcessQueue();
    else if (this.options.isUrgent && (this.retry || state === WebSocket.CLOSING)) this.connectNow();
    return state === WebSocket.OPEN;
  }

  /** For the console, like `stats`; the answer is written there. */
  memoryUsage(): void {
    this.send({ mode: "current_memory_usage" });
  }

  stats(): void {
    this.send({ mode: "get_stats" });
  }

  private sendProcessQueue(): void {
    for (const frame of this.sendQueue.splice(0)) this.connection!.send(JSON.stringify(frame));
  }

  private connectNow(): void {
    this.consecutiveClosures = 0;
    this.createConnection();
  }

  private retryConnection(): void {
    this.drop();
    this.consecutiveClosures = Math.min(this.consecutiveClosures + 1, 60);
    this.retry = setTimeout(() => this.createConnection(), this.consecutiveClosures * 1000);
  }

  /** Leaves the connection without its later events meaning anything. */
  private drop(): void {
    clearTimeout(this.retry);
    this.retry = undefined;
    const old = this.connection;
    if (!old) return;
    this.connection = undefined;
    Object.assign(old, { onopen: null, onmessage: null, onclose: null });
    old.close();
    this.tell("lost");
  }

  private receive(text: string): void {
    const frame = readFrame(text);
    if (!frame) return;
    if (frame.section === "connection") console.error("Socket:", frame);
    else if (frame.section === "debug") this.diagnose(frame);
    else {
      const event = this.options.sort(frame);
      if (event) this.tell(...event);
      else if (frame.type !== "keep_alive" && frame.type !== "pong") console.debug(`${this.options.name} unexpected`, frame);
    }
  }

  private diagnose(frame: SocketFrame & Statistics): void {
    if (frame.mode === "get_stats") this.setStats(frame);
    if (frame.mode === "get_stats" || frame.mode === "current_memory_usage") console.info(frame);
  }

  private setStats(reply: Statistics): void {
    const before = this.statsLast;
    this.statsLast = reply;
    reply.dateNow = Date.now() / 1000;
    if (!before || !reply.debug_executions) return;
    const seconds = reply.dateNow - before.dateNow!;
    reply.debug_executions_per_second = Object.fromEntries(
      Object.entries(reply.debug_executions).map(([name, count]) => [
        name,
        (count - (before.debug_executions?.[name] ?? 0)) / seconds,
      ]),
    );
  }

  private tell(event: string, value?: unknown): void {
    this.events.get(event)?.(value);
  }
}

/** What can't be read is nothing that the user could do anything about. */
function readFrame(text: string): SocketFrame | undefined {
  try {
    return JSON.parse(text);
  } catch {
    console.warn("A frame of the service was no JSON");
  }
}
