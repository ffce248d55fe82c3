/*
 * Measures a chat that already holds 2,000 messages: how soon a sent message is drawn, and how
 * long the page is blocked when 200 arrive, first in separate frames and then in one. The history
 * is loaded at full speed and the browser slowed down afterwards. incoming numbers the messages
 * through the shared lastId, and receive looks for that number in the last item of the chat.
 */
import type { Page } from "playwright-core";
import { test } from "vitest";
import { openChat } from "../tests/support/chatLine.ts";
import { openSignedIn } from "../tests/support/phone.ts";
import { sendFrame } from "../tests/support/service.ts";
import { longestTask, median, ms, slowDown, tapTime, taskMs } from "./measure.ts";

const BURST = 200;
const chat = { type: 2, id: 2 };
/**
 * Keeps rising across both bursts, so the second can't be taken for drawn because of a message
 * from the first.
 */
let lastId = 9e9;

const incoming = (i: number) => ({
  type: "message",
  id: ++lastId,
  text: `Mensaje ${lastId} de una conversación que va muy deprisa`,
  by: { id: 11 + (i % 3), name: "Alguien", avatar: "" },
  date: { unix: 0, hour: "21:00" },
});

/** The longest task until the last message sent has been drawn. */
async function receive(page: Page, send: () => Promise<unknown>): Promise<string> {
  const isLast = (id: number) => document.querySelector(".chatItems")!.lastElementChild!.textContent!.includes(String(id));
  const longest = await longestTask(page, async () => {
    await send();
    // lastId is read after send has resolved, because building the messages is what raises it.
    await page.waitForFunction(isLast, lastId, { polling: 200 });
    await page.waitForTimeout(1000);
  });
  return taskMs(longest);
}

test("a chat with 2,000 messages", async () => {
  const page = await openSignedIn();
  await openChat(page, chat.type, chat.id);
  await page.waitForFunction(() => {
    const content = document.querySelector(".chatBackground")!;
    // Switches between 0 and 1 at each poll, so the list keeps scrolling while it stays at its
    // top.
    content.scrollTop = content.scrollTop ? 0 : 1;
    return content.querySelectorAll(".chatMessage").length >= 2000;
  });
  await page.locator(".chatBackground").evaluate((content) => content.scrollBy(0, 1e7));
  await page.waitForTimeout(1000);
  await slowDown(page);

  const sent: number[] = [];
  for (let i = 0; i < 9; i++) {
    await page.locator(".chatInput textarea").fill("Un mensaje más");
    await page.waitForTimeout(300);
    sent.push(await tapTime(page, "chatSendMessage()"));
  }
  const frame = (messages: object[]) => sendFrame("chat", { section: "chat", type: "messages", chat, messages });
  const burst = () => Array.from({ length: BURST }, (_, i) => incoming(i));
  console.table({
    "send, until the bubble is on screen (aim 50 ms)": ms(median(sent)),
    "200 frames, longest task (aim 100 ms)": await receive(page, async () => {
      for (const message of burst()) await frame([message]);
    }),
    "200 messages in one frame, longest task (aim 100 ms)": await receive(page, () => frame(burst())),
  });
});
