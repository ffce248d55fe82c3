import type { Page, WebSocketRoute } from "playwright-core";
import { openApp, type PhoneOptions, run, shown, signIn } from "./phone.ts";
import { address } from "./serve.ts";

/** The line between one app and the service's chat socket. */
export interface ChatLine {
  /** The frames of a type that have reached the service. */
  sent(type: string): Record<string, unknown>[];
  /** The frames of a type that were lost on their way to the app. */
  lost(type: string): Record<string, unknown>[];
  /** Ends the connection, and every new one until `mend`. */
  cut(): Promise<void>;
  mend(): void;
  /** What the service sends from now on is lost, until the line is cut. */
  deafen(): void;
}

export async function openWithLine({ user, ...options }: PhoneOptions & { user?: string } = {}): Promise<[Page, ChatLine]> {
  const page = await openApp(options);
  const port = String(Number(new URL(await address()).port) + 1);
  const frames: Record<string, unknown>[] = [];
  const dropped: typeof frames = [];
  let ends: WebSocketRoute[] = [];
  let state: "whole" | "deaf" | "cut" = "whole";
  await page.routeWebSocket(
    (url) => url.port === port,
    (app) => {
      if (state === "cut") return app.close();
      const service = app.connectToServer();
      ends = [service, app];
      app.onMessage((text) => {
        frames.push(JSON.parse(String(text)));
        service.send(text);
      });
      service.onMessage((text) => (state === "whole" ? app.send(text) : dropped.push(JSON.parse(String(text)))));
    },
  );
  await page.reload();
  await signIn(page, user);
  const line: ChatLine = {
    sent: (type) => frames.filter((frame) => frame.type === type),
    lost: (type) => dropped.filter((frame) => frame.type === type),
    async cut() {
      state = "cut";
      for (const end of ends) await end.close();
    },
    mend() {
      state = "whole";
    },
    deafen() {
      state = "deaf";
    },
  };
  return [page, line];
}

export async function openChat(page: Page, type: number, id: number): Promise<void> {
  await run(page, `chatJs.openChat(${type}, ${id})`);
  await shown(page, "chat").locator(`.chatBackground .chat--${type}-${id}`).waitFor({ state: "attached" });
}

export async function say(page: Page, text: string): Promise<void> {
  await shown(page, "chat").locator("textarea").fill(text);
  await shown(page, "chat").getByLabel("Enviar").tap();
}

/** The texts of the last bubbles on screen. */
export const lastSaid = async (page: Page, count: number): Promise<string[]> =>
  (await shown(page, "chat").locator(".chatMessageText").allTextContents()).slice(-count);

/** By the keyboard: a tap that falls where the last one did, and as soon as a test's does, counts as a double tap. */
export const answer = (page: Page, button: string): Promise<void> =>
  page.locator(".dialog:not(.hide)").getByRole("button", { name: button, exact: true }).press("Enter");
