import { settings } from "../settings";
import { chatJs } from "./chatJs";
import { Socket } from "./socket";

/** Without an address of its own a socket listens on one of the ports after the API's. */
function neighbour(distance: number): string {
  const { protocol, hostname, port } = new URL(settings.apiAddress);
  const own = Number(port) || (protocol === "https:" ? 443 : 80);
  return `${protocol === "https:" ? "wss" : "ws"}://${hostname}:${own + distance}/`;
}

/** The two lasting connections to the service: chats, and the number of unread notifications. */
export const ws = {
  chat: new Socket({
    name: "Chat",
    address: () => settings.chatSocket || neighbour(1),
    sort: (frame) => (frame.section === "chat" ? ["chat", frame] : undefined),
    lastMessageId: (): number => chatJs.completeUpTo,
    isUrgent: true,
    logsClosures: true,
  }),
  not: new Socket({
    name: "Not",
    address: () => settings.notificationSocket || neighbour(2),
    sort: (frame) =>
      frame.section === "notifications" || frame.type === "num_notifications" ? ["notifications", Number(frame.num)] : undefined,
    farewell: ["notifications", 0],
  }),
};
