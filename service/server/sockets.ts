import type { AddressInfo } from "node:net";
import { type WebSocket, WebSocketServer } from "ws";
import { IMAGE_HOST } from "../pictures/images.ts";
import type { User } from "../users/users.ts";
import { toJson } from "./faults.ts";
import type { Service, State } from "./state.ts";

export type SocketName = "chat" | "notifications";

/** One JSON text in either direction. */
export interface Frame {
  section?: string;
  type?: string;
  [field: string]: unknown;
}

/** One open connection of the app. */
export interface Connection {
  readonly user?: User;
  query: URLSearchParams;
  send(frame: Frame): void;
}

type FrameHandler = (frame: Frame, connection: Connection, state: State) => void;

const open: Record<SocketName, Set<Connection>> = { chat: new Set(), notifications: new Set() };
const frameHandlers = new Map<string, FrameHandler>();
const connectHandlers: ((connection: Connection, state: State) => void)[] = [];
const closeHandlers: typeof connectHandlers = [];

/** Declares what the service does with a frame of this type that arrives on the chat socket. */
export const onChatFrame = (type: string, handler: FrameHandler): void => {
  frameHandlers.set(type, handler);
};

/** Declares what a new connection of the chat socket gets unasked. */
export const onChatConnection = (handler: (connection: Connection, state: State) => void): void => {
  connectHandlers.push(handler);
};

export const connections = (socket: SocketName): Connection[] => [...open[socket]];

/** Declares what follows when a connection of the chat socket has ended. */
export const onChatClose = (handler: (connection: Connection, state: State) => void): void => {
  closeHandlers.push(handler);
};

/** Sends a frame to every open connection, or only to those of some users. */
export function send(socket: SocketName, frame: Frame, users?: User[]): void {
  for (const connection of open[socket]) {
    if (!users || (connection.user && users.includes(connection.user))) connection.send(frame);
  }
}

/** Tells a user's open apps how many notifications he has not read. */
export const sendNotificationCount = (user: User): void => send("notifications", countFrame(user), [user]);

const countFrame = (user?: User): Frame => ({
  section: "notifications",
  type: "num_notifications",
  num: user?.notifications ?? 0,
});

onChatFrame("ping", (_frame, connection) => connection.send({ type: "pong" }));

/** Opens both sockets where the app listens, on the ports after its own; the result closes them. */
export function openSockets(app: AddressInfo, service: Service): () => void {
  const chat = listen("chat", app.port + 1, app, service, (connection, receive) => {
    for (const greet of connectHandlers) greet(connection, service.state);
    receive((frame) => frameHandlers.get(frame.type ?? "")?.(frame, connection, service.state));
  });
  const notifications = listen("notifications", app.port + 2, app, service, (connection) => {
    connection.send(countFrame(connection.user));
  });
  return () => {
    for (const server of [chat, notifications]) {
      for (const client of server.clients) client.terminate();
      server.close();
    }
  };
}

type Greeting = (connection: Connection, receive: (handler: (frame: Frame) => void) => void) => void;

function listen(name: SocketName, port: number, app: AddressInfo, service: Service, greet: Greeting): WebSocketServer {
  const server = new WebSocketServer({ host: app.address, port });
  server.on("error", (error) => console.error(`The ${name} socket cannot open: ${error.message}`));
  server.on("connection", (socket: WebSocket, message) => {
    // A frame that breaks the protocol ends its connection; unheard, it would end the process.
    socket.on("error", (error) => console.warn(`A connection of the ${name} socket broke: ${error.message}`));
    const query = new URLSearchParams(message.url?.replace(/^[^?]*/, ""));
    const imageHost = `http://${message.headers.host?.replace(/:\d+$/, "")}:${app.port}/`;
    const connection: Connection = {
      get user() {
        return service.state.users.withSession(query.get("sessionId") ?? "");
      },
      query,
      send: (frame) => socket.send(toJson(frame).replaceAll(IMAGE_HOST, imageHost)),
    };
    open[name].add(connection);
    socket.on("close", () => {
      open[name].delete(connection);
      if (name === "chat") for (const handler of closeHandlers) survive(() => handler(connection, service.state));
    });
    survive(() =>
      greet(connection, (handler) => socket.on("message", (data) => survive(() => handler(JSON.parse(String(data)))))),
    );
  });
  return server;
}

/** What goes wrong with one connection leaves the others, and the process, running. */
function survive(work: () => void): void {
  try {
    work();
  } catch (error) {
    console.error(error);
  }
}
