/*
 * Lets one or more simulated phones chat through a shared test service and checks what each of
 * them shows. Messages reach a page in two ways, with the answer to a request and as live frames,
 * and much of what is tested is that the two agree whichever comes first. `openWithLine` also
 * returns a handle on the socket, to cut, deafen or mend it and to count what went through, while
 * `push` delivers frames made by hand. Since everything arrives in its own time, results are
 * polled; a check that something is absent first waits for a sign that it would have come.
 */
import { once } from "node:events";
import type { Page } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { WebSocket } from "ws";
import { TODAY } from "../support/calendar.ts";
import { answer, lastSaid, openChat, openWithLine, say } from "../support/chatLine.ts";
import { holdAnswer, holdBack, openSignedIn, run, shown, signIn } from "../support/phone.ts";
import { atRest, letPass } from "../support/rest.ts";
import { address } from "../support/serve.ts";
import { fail, reset, sendFrame } from "../support/service.ts";

// The tests post messages, rename groups and order failing answers at the same service, so the
// exact counts and lists below hold only from a fresh start.
beforeEach(reset);

/**
 * Several chat pages can exist at once, one behind another, so everything is looked up in the one
 * on screen.
 */
const inChat = (page: Page, selector: string) => shown(page, "chat").locator(selector);
const seenRow = (page: Page) => inChat(page, ".chatUserSeen:not(.disable)").allTextContents();
const rowNames = (page: Page) => page.locator(".chatsContent--private .chatListName").allTextContents();
const push = (frame: object) => sendFrame("chat", { section: "chat", ...frame });

/**
 * The number makes both id and text: 3 gives id 9000000003 and "n3". Using a number again
 * therefore sends the same message again, which is how duplicates are made here.
 */
const news = (type: number, id: number, ...numbers: number[]) => ({
  chat: { type, id },
  messages: numbers.map((n) => ({ type: "message", id: 9e9 + n, text: `n${n}`, by: { id: 12, name: "Teo" }, date: {} })),
});

async function openChats(page: Page): Promise<void> {
  await run(page, 'mirvela.loadPage("chats")');
  // The list has loaded when the spinner is gone and a row is there. The first alone could also be
  // true before the spinner appears.
  await shown(page, "chats").locator(".tab--private .loadingContent").waitFor({ state: "detached" });
  await shown(page, "chats").locator(".chatList").first().waitFor();
}

async function choose(page: Page, row: string): Promise<void> {
  // Menus of other pages may still be in the document, hidden, so the row is sought in the visible
  // one only.
  await page.locator(".mainPage .headerButtonMore").tap();
  await page.locator(".dropdownMenu:not(.hide)").getByText(row).tap();
}

test("two members talk: rows, counters, senders and who has read it", async () => {
  const [[julia, line], nerea] = await Promise.all([openWithLine({ platform: "android" }), openSignedIn({ user: "nerea" })]);
  await openChats(julia);
  await openChat(nerea, 2, 1);
  // Nothing but spaces must not be sent. The counter below shows that: it says 2 after three
  // attempts.
  await say(nerea, "  ");
  await say(nerea, "<b>Hola</b>\n¿estáis?");
  await say(nerea, "Dos");
  expect(await lastSaid(nerea, 2)).toEqual(["<b>Hola</b>\n¿estáis?", "Dos"]);
  const row = julia.locator(".chatList--2-1");
  // The other member is on the list, not in the chat, so the row has to change by itself: new
  // time, new counter and, checked next, first place.
  await expect.poll(() => row.locator(".listEnd > *").allInnerTexts()).toEqual(["Ahora", "2"]);
  expect((await rowNames(julia)).slice(0, 2)).toEqual(["Cineclub", "Teo Barral"]);

  await row.tap();
  await expect.poll(() => lastSaid(julia, 3)).toEqual(["Apuntadísima", "<b>Hola</b>\n¿estáis?", "Dos"]);
  await expect.poll(() => seenRow(nerea)).toEqual(["Visto por Julia Marcos"]);
  expect(await row.locator(".badge.active").count()).toBe(0);
  // The ids come as strings here, where other frames have numbers, and have to match all the same.
  // The name contains a tag that must appear as plain text.
  await push({ type: "user_seen_chat", chat: { type: "2", id: "1" }, user: { id: 22, name: "<i>O" } });
  await expect.poll(() => seenRow(nerea)).toEqual(["Visto por <i>O y Julia Marcos"]);

  // The first live message of the group, for Nerea.
  await say(julia, "Aquí");
  // The last element is the message itself and the one before it the sender, whose name must also
  // be given for a message that arrives live.
  await expect
    .poll(() =>
      inChat(nerea, ".chatItems > * > *")
        .allTextContents()
        .then((all) => all.at(-2)),
    )
    .toBe("Julia Marcos");
  // Who has read the previous message says nothing about the new one, so the row has to go.
  expect(await seenRow(nerea)).toEqual([]);

  // A paused app tells the service that no chat is open. What arrives then must raise the counter
  // and not count as read.
  await julia.evaluate(() => window.simulatedPhone.pause());
  await expect.poll(() => line.sent("current_open_chats").at(-1)?.chats).toEqual([]);
  await say(nerea, "Tres");
  await row.locator(".badge.active").waitFor({ state: "attached" });
  // Read only after the badge has appeared: by then the message has arrived, so a second report
  // would have had its reason. There is still the one from opening the chat.
  expect(line.sent("viewed_chats")).toHaveLength(1);
  await julia.evaluate(() => window.simulatedPhone.resume());
  await expect.poll(() => seenRow(nerea)).toEqual(["Visto por Julia Marcos"]);
  await expect.poll(() => line.sent("current_open_chats").at(-1)?.chats).toEqual([{ type: 2, id: 1 }]);

  const by = { id: 12, name: "<u>Teo", avatar: "" };
  // Bold is the one thing here that may become an element. The handler, the link's action and the
  // underlining in names and notices must not.
  const text = '<b>sí</b><img src="x" onerror="alert(1)"><a data-onclick="mirvela.logout()">no</a>';
  const messages = [
    { type: "system_message", message: "<u>aviso" },
    { type: "message", id: 9e9, text, by, date: {} },
  ];
  await push({ type: "messages", chat: { type: 2, id: 1 }, messages });
  // Waiting for the bold text proves that the message is drawn; without it the count of 0 would
  // hold before anything had come.
  await inChat(julia, ".chatMessageText b").waitFor();
  expect(await julia.locator(":is(.chatItems, .chatListText) :is(u, [onerror], a[data-onclick])").count()).toBe(0);
});

test("with the line cut, what was typed arrives once and in order, and what was missed shows once", async () => {
  const [[julia, line], teo] = await Promise.all([openWithLine(), openSignedIn({ user: "teo" })]);
  await Promise.all([openChat(julia, 1, 1), openChat(teo, 1, 1)]);
  // Makes sure that the connection works and the chat has been reported before the line is
  // disturbed.
  await expect.poll(() => line.sent("viewed_chats")).toHaveLength(1);
  // From here the message still reaches the other member, but its sender gets no confirmation.
  // After the cut it has to be recognized as delivered instead of being sent again.
  line.deafen();
  await say(julia, "sin confirmar & enviado");
  await expect.poll(() => lastSaid(teo, 1)).toEqual(["sin confirmar & enviado"]);
  await line.cut();
  await say(teo, "perdido");
  await say(julia, "uno");
  await say(julia, "dos");
  line.mend();
  // The other member gets "perdido" before "uno" and "dos", because those two had to wait for a
  // connection. A new one may take a while, hence the long timeout.
  await expect.poll(() => lastSaid(teo, 4), { timeout: 20_000 }).toEqual(["sin confirmar & enviado", "perdido", "uno", "dos"]);
  await say(teo, "fin");
  // For the sender the order differs: "uno" and "dos" stood there already when "perdido" was
  // fetched. Asking for six also shows that none of them is there twice.
  await expect
    .poll(() => lastSaid(julia, 6))
    .toEqual(["¿Has visto ya el final?", "sin confirmar & enviado", "uno", "dos", "perdido", "fin"]);

  // A chat that is opened anew still shows what waits; after a logout that goes nowhere.
  await line.cut();
  // Typed without a line, so it exists on this phone only, waiting to be sent.
  await say(julia, "secreto");
  await run(julia, "chatJs.openChat(1, 1, false, true)");
  await expect.poll(() => lastSaid(julia, 3)).toEqual(["dos", "fin", "secreto"]);
  await run(julia, "mirvela.logout()");
  line.mend();
  await signIn(julia, "nerea");
  await run(julia, "chatJs.openChat(1, 1)");
  // Waits for the new user's connection to report its chats. Anything still waiting would have its
  // chance to go out from then on.
  await expect.poll(() => line.sent("current_open_chats").length).toBeGreaterThan(2);
  await openChat(julia, 2, 1);
  await say(julia, "soy Nerea");
  // Four are the unconfirmed message, "uno", "dos" and "soy Nerea". None was sent twice, and the
  // waiting one went with its user.
  await expect.poll(() => line.sent("send_message")).toHaveLength(4);
  expect(JSON.stringify(line.sent("send_message"))).not.toContain("secreto");
  expect(await julia.locator(".page:has(.chat--1-1)").last().locator(".headerTitle").textContent()).not.toContain("Teo");
});

test.each(["cut", "dead after a sleep"])(
  "with the line %s, what another chat shows doesn't pass over what was missed",
  async (state) => {
    const [[julia, line], teo] = await Promise.all([openWithLine({ platform: "android" }), openSignedIn({ user: "teo" })]);
    await openChat(julia, 1, 1);
    if (state === "cut") await line.cut();
    else {
      // The first one gets a new connection, which is told of the chat again.
      await expect.poll(() => line.sent("viewed_chats")).toHaveLength(1);
      // Counted before the resume, so that the report of the new connection can be told from
      // earlier ones.
      const told = line.sent("current_open_chats").length;
      await julia.evaluate(() => window.simulatedPhone.resume());
      await expect.poll(() => line.sent("current_open_chats").length).toBeGreaterThan(told);
      line.deafen();
      await julia.evaluate(() => window.simulatedPhone.resume());
    }
    // The order is the point: the message for the first chat is older than the one for the group.
    for (const [type, text] of [
      [1, "perdido"],
      [2, "visto"],
    ] as const) {
      await openChat(teo, type, 1);
      await say(teo, text);
    }
    // Opening the group shows the newer message while the older one is still unknown here. If that
    // moved the mark up to which everything counts as received, the next connection would skip
    // "perdido".
    await openChat(julia, 2, 1);
    await expect.poll(() => lastSaid(julia, 1)).toEqual(["visto"]);
    // Forces a new connection in both variants, and with it the request for what was missed.
    await line.cut();
    line.mend();
    await run(julia, "mirvela.goBack()");
    await expect.poll(() => lastSaid(julia, 2), { timeout: 20_000 }).toEqual(["¿Has visto ya el final?", "perdido"]);
  },
);

test("in whatever order messages come, each shows and counts once", async () => {
  const julia = await openSignedIn();
  await openChats(julia);
  const row = julia.locator(".chatList--2-2");
  await openChat(julia, 1, 1);
  // "n3" comes live before the collected frame that contains it again, along with the older "n1"
  // and "n2".
  await push({ type: "messages", ...news(1, 1, 3) });
  await push({ type: "messages", ...news(2, 2, 6) });
  await push({ type: "last_messages", chats: [news(1, 1, 1, 2, 3), news(2, 2, 4, 5, 6)] });
  // What was missed is added in order of arrival, below "n3", and "n3" isn't repeated.
  await expect.poll(() => lastSaid(julia, 4)).toEqual(["¿Has visto ya el final?", "n3", "n1", "n2"]);
  // 6 came first, then 4, 5 and 6 again: that makes three unread, and the row keeps the newest
  // text although older ones came later.
  expect(await row.locator(".badge.active").textContent()).toBe("3");
  expect(await row.locator(".chatListText").textContent()).toBe("n6");
});

test("in a chat that stays open for days, each new day is told once, and yesterday gets its date", async () => {
  const page = await openSignedIn({ platform: "android" });
  await openChat(page, 1, 2);
  const days = () =>
    inChat(page, ".chatDaySeparator")
      .allTextContents()
      .then((all) => all.slice(-4));
  await say(page, "uno");
  await say(page, "dos");
  await expect.poll(days).toEqual(["Ayer", "Hoy"]);
  // The phone wakes up two days later. Replacing `Date.now` changes nothing by itself; the resume
  // is what makes the open chat look at the date again.
  await page.evaluate(() => {
    const { now } = Date;
    Date.now = () => now() + 2 * 86_400_000;
    window.simulatedPhone.resume();
  });
  await expect.poll(days).toEqual(["14 de octubre de 2025", "15 de octubre de 2025"]);
  // One message for the day after and one for the day after that, with the time as a string of
  // seconds, while a frame further down has it as a number.
  const missed = [1, 2].map((later) => {
    const { chat, messages } = news(1, 2, later);
    const date = { unix: String(TODAY.getTime() / 1000 + later * 86_400) };
    return { chat, messages: messages.map((message) => ({ ...message, date })) };
  });
  await push({ type: "last_messages", chats: missed });
  await say(page, "tres");
  // "n2" and "tres" fall on the same day and share one "Hoy".
  await expect.poll(days).toEqual(["14 de octubre de 2025", "15 de octubre de 2025", "16 de octubre de 2025", "Hoy"]);

  // A phone whose date is behind takes the chat's own.
  await run(page, "mirvela.goBack()");
  await page.evaluate(() => {
    const { now } = Date;
    // `now` is the replaced clock, already two days ahead, so the phone is now one day behind the
    // start: 2 - 3 = -1.
    Date.now = () => now() - 3 * 86_400_000;
  });
  await openChat(page, 1, 2);
  const { chat, messages } = news(1, 2, 3);
  const date = { unix: TODAY.getTime() / 1000 + 60 };
  await push({ type: "messages", chat, messages: messages.map((message) => ({ ...message, date })) });
  await expect.poll(() => lastSaid(page, 1)).toEqual(["n3"]);
  // By the phone's own clock "n3" would lie in the future. The chat's date makes it "Hoy", and the
  // day before it "Ayer".
  expect(await days()).toEqual(["Ayer", "Hoy"]);
});

test("a list that is older than what has happened since it was asked for is brought up to date", async () => {
  const page = await openSignedIn();
  // A single failed answer leaves both tabs with a button to reload. One press, in either tab, is
  // enough to ask again.
  await fail("chats", 500, 1);
  await run(page, 'mirvela.loadPage("chats")');
  await expect.poll(() => shown(page, "chats").getByText("Recargar").count()).toBe(2);
  await page.getByText("Chats públicos").tap();
  await page.locator(".tab--public").getByText("Recargar").tap();
  await page.locator(".tab--public.active .chatList").first().waitFor();
  await run(page, "mirvela.goBack()");
  // The list is asked for now but reaches the page only at `letGo`, after all that follows has
  // changed it.
  const late = await holdAnswer(page, "chats");
  await run(page, 'mirvela.loadPage("chats")');
  await choose(page, "Nuevo grupo");
  await page.getByLabel("Nombre", { exact: true }).fill("Recién hecho");
  await answer(page, "Crear");
  await inChat(page, ".chatSystemMessage").waitFor();
  await push({ type: "edit_chat_title", chat: { type: 2, id: 1, name: "Cinéfilos" } });
  await push({ type: "removed_chat", chat: { type: 1, id: 2 } });
  await push({ type: "messages", ...news(1, 1, 1) });
  await push({ type: "messages", ...news(2, 2, 2) });
  // Opening this chat reads its new message, which the late list must not make unread again.
  await openChat(page, 1, 1);
  late.letGo();
  await run(page, "mirvela.goBack()", "mirvela.goBack()");
  // Newest first: the chats that got "n2" and "n1", then the new group. The rename shows without
  // moving its row, and the removed chat doesn't come back.
  await expect.poll(() => rowNames(page)).toEqual(["Sesión continua", "Teo Barral", "Recién hecho", "Cinéfilos", `O'Hara "<b>"`]);
  // Only "n2" is unread, since the chat with "n1" has been opened.
  expect(await page.locator(".chatsContent--private .badge.active").allTextContents()).toEqual(["1"]);
});

test("older messages come without moving the view, into the copy that asked; news that overtake the answer show once", async () => {
  const page = await openSignedIn();
  await fail("chat", 500, 1);
  await run(page, "chatJs.openChat(2, 2)");
  await shown(page, "chat").getByText("Recargar").tap();
  await inChat(page, ".chatMessage").first().waitFor();
  await run(page, 'mirvela.loadPage("notifications")');
  // Opens the same chat a second time, above the first copy, so an answer for it could end up in
  // either.
  await openChat(page, 2, 2);
  const moved = await inChat(page, ".content").evaluate(async (content) => {
    // Close enough to the top to make the page ask for older messages. The scroll event comes
    // later, so the observer below is in place in time.
    content.scrollTop = 100;
    const bubble = content.querySelector(".chatMessage")!;
    const top = bubble.getBoundingClientRect().top;
    await new Promise((came) => new MutationObserver(came).observe(content, { childList: true, subtree: true }));
    // Gives the page one frame to correct its scroll position after the messages have gone in
    // above.
    await new Promise(requestAnimationFrame);
    return bubble.getBoundingClientRect().top - top;
  });
  expect(Math.abs(moved)).toBeLessThan(1);
  const counts = () =>
    page.locator(".chat--2-2").evaluateAll((all) => all.map((list) => list.querySelectorAll(".chatMessage").length));
  // The copy behind keeps its 50 messages, and only the one that was scrolled gets 50 more.
  expect(await counts()).toEqual([50, 100]);

  const teo = await openSignedIn({ user: "teo" });
  await openChat(teo, 1, 1);
  const letGo = await holdBack(page, "chat");
  await run(page, "chatJs.openChat(1, 1)");
  await say(teo, "adelantado");
  // The message must have reached the open chat live before the held answer is let go, or nothing
  // would have been overtaken.
  await expect.poll(() => seenRow(teo)).toEqual(["Visto"]);
  letGo();
  await expect.poll(() => lastSaid(page, 2)).toEqual(["¿Has visto ya el final?", "adelantado"]);
});

test("a group's name outlasts the connection that lost it", async () => {
  const [page, line] = await openWithLine();
  const name = page.getByLabel("Nombre", { exact: true });
  await openChats(page);
  line.deafen();
  await choose(page, "Nuevo grupo");
  await name.fill("Noctámbulos");
  await answer(page, "Crear");
  // The confirmation was on its way and got lost, so the page can't know whether the group exists.
  // It has to keep the name.
  await expect.poll(() => line.lost("new_chat")).toHaveLength(1);
  await line.cut();
  line.mend();
  await choose(page, "Nuevo grupo");
  expect(await name.inputValue()).toBe("Noctámbulos");
  await answer(page, "Crear");
  await inChat(page, ".chatSystemMessage").waitFor({ timeout: 20_000 });
  await run(page, "mirvela.goBack()");
  await choose(page, "Nuevo grupo");
  // Only a confirmed group empties the field.
  expect(await name.inputValue()).toBe("");
});

test("a group is created, filled, renamed, thinned out and left", async () => {
  const [julia, teo] = await Promise.all([openSignedIn(), openSignedIn({ user: "teo" })]);
  await Promise.all([openChats(julia), openChats(teo)]);
  const pickTeo = () => shown(julia, "search_user").getByText("Teo Barral").tap();
  // Closes each notice, so that the next one isn't hidden by it or mistaken for it.
  const dismiss = async (text: string) => {
    await julia.locator(".snackbarText", { hasText: text }).waitFor();
    await run(julia, "actions.closeSnackbar()");
  };
  await choose(julia, "Nuevo chat");
  await pickTeo();
  await dismiss("Ya tiene un chat abierto con este usuario");
  await choose(julia, "Nuevo grupo");
  await answer(julia, "Crear");
  await dismiss("No puede crear un grupo sin nombre.");
  // Characters that mean something in HTML have to come through unchanged in the list, the title
  // and the input field.
  await julia.getByLabel("Nombre", { exact: true }).fill("<Los> & otros");
  await answer(julia, "Crear");
  await inChat(julia, ".chatSystemMessage").waitFor();
  await choose(julia, "Añadir usuario al grupo");
  await pickTeo();
  await inChat(julia, "text=Teo Barral se ha unido al grupo").waitFor();
  await expect.poll(() => rowNames(teo)).toEqual(["<Los> & otros", "Julia Marcos", "Cineclub"]);

  await choose(julia, "Editar nombre");
  expect(await julia.locator(".chatsNewGroup").inputValue()).toBe("<Los> & otros");
  await julia.locator(".chatsNewGroup").fill("Noctámbulos");
  await answer(julia, "Renombrar");
  await inChat(julia, ".headerTitle >> text=Noctámbulos").waitFor();
  await teo.getByText("Noctámbulos").tap();
  await inChat(teo, ".chatSystemMessage").first().waitFor();
  await teo.locator(".mainPage .headerButtonMore").tap();
  // Waits for a row that this member does have. Otherwise the missing "Editar nombre" would prove
  // nothing, as the menu might not be open yet.
  await teo.getByText("Usuarios en el grupo").waitFor();
  expect(await teo.getByText("Editar nombre").count()).toBe(0);

  await choose(julia, "Expulsar usuario del grupo");
  const members = shown(julia, "remove_chat_user").locator(".userListName");
  // The one who manages the group isn't offered for removal herself.
  await expect.poll(() => members.allTextContents()).toEqual(["Teo Barral"]);
  await members.tap();
  await answer(julia, "Expulsar");
  // Being removed takes the member out of the open chat and back to the list, without any action
  // on that phone.
  await shown(teo, "chats").waitFor();
  expect(await rowNames(teo)).not.toContain("Noctámbulos");
  await choose(julia, "Desactivar notificaciones");
  await choose(julia, "Activar notificaciones");
  await choose(julia, "Salir del grupo");
  await answer(julia, "Salir");
  await shown(julia, "chats").waitFor();
  expect(await rowNames(julia)).not.toContain("Noctámbulos");
  await expect.poll(() => julia.locator(".linearLoading.active").count()).toBe(0);

  // Whoever loses a group while she picks a member for it adds him to no other.
  for (const id of [1, 2]) await openChat(julia, 2, id);
  await run(julia, "addUserToGroup()");
  await shown(julia, "search_user").waitFor();
  const count = await julia.locator(".chatList--2-2").count();
  await push({ type: "removed_chat", chat: { type: 2, id: 2 } });
  // The group may have a row in more than one list, so it is enough that the number falls: by then
  // the frame has been handled.
  await expect.poll(() => julia.locator(".chatList--2-2").count()).toBeLessThan(count);
  await pickTeo();
  await inChat(julia, ".chat--2-2").waitFor({ state: "attached" });
});

test("a title's public chat: its warning, its count through a cut, its users and its counter", async () => {
  const [[julia, line], teo] = await Promise.all([openWithLine(), openSignedIn({ user: "teo" })]);
  const block = (page: Page) => page.locator(".fichaInfoContent--chat-3-2");
  for (const page of [julia, teo]) await run(page, "fichasJs.loadFicha(2)");
  await block(julia).getByText("0 usuarios conectados").waitFor();
  // The number of users comes over the socket, so after a cut the new connection has to ask for it
  // again. The 1 below shows that it did.
  await line.cut();
  line.mend();
  await block(teo).getByText("Unirse").tap();
  // Remembered for every public chat, not just this one: the last step of the test enters another
  // without being asked.
  await teo.getByText("No volver a mostrar este mensaje").tap();
  await answer(teo, "Unirse");
  await inChat(teo, ".chatMessage").first().waitFor();
  await block(julia).getByText("1 usuario conectado").waitFor();
  await say(teo, "Buenas");
  await expect.poll(() => block(julia).locator(".badge.active").textContent()).toBe("3");

  await block(julia).getByText("Abrir").tap();
  await expect.poll(() => lastSaid(julia, 1)).toEqual(["Buenas"]);
  await expect.poll(() => block(julia).locator(".badge.active").count()).toBe(0);
  await choose(julia, "Usuarios en el chat");
  const users = () => shown(julia, "chat_users").locator(".userListName").allTextContents();
  // Sorted because the order of the users isn't part of what is checked.
  await expect.poll(async () => (await users()).sort()).toEqual(["Julia Marcos", "Teo Barral"]);

  await run(teo, "chatJs.joinPublicChatMessage(3, 5)");
  await inChat(teo, ".chat--3-5 .chatMessage").first().waitFor();
});

test("every block of a public chat tells whether the user is in it, whatever a late answer says", async () => {
  const page = await openSignedIn();
  const blocks = page.locator(".fichaInfoContent--chat-3-2");
  const states = () =>
    blocks.evaluateAll((all) => all.map((it) => [it.querySelector("button")!.textContent, it.dataset.onclick]));
  const unread = () => blocks.locator(".badge.active").count();
  await run(page, "fichasJs.loadFicha(2)");
  await expect.poll(unread).toBe(1);
  const late = await holdAnswer(page, "ficha");
  await run(page, 'mirvela.loadPage("ficha", "again", {"id": 2})');
  // Waits until the service has answered, so the held answer describes the time before the user
  // left the chat.
  await late.answered;
  await openChat(page, 3, 2);
  // The chat now lies in the history twice, with another page between. Leaving it has to remove
  // both copies.
  await run(page, 'mirvela.loadPage("notifications")');
  await openChat(page, 3, 2);
  await run(page, "chatExit(true)");
  await shown(page, "notifications").waitFor();
  // The chat that was open behind it has gone, too.
  await run(page, "mirvela.goBack()");
  await shown(page, "ficha").waitFor();
  late.letGo();
  const join = ["Unirse", "chatJs.joinPublicChatMessage(3, 2, false)"];
  // Both title pages offer to join, the one that was there and the one filled by the late answer,
  // which still knew the user as a member.
  await expect.poll(states).toEqual([join, join]);
  expect(await unread()).toBe(0);
  await blocks.last().getByText("Unirse").tap();
  await answer(page, "Unirse");
  await inChat(page, ".chatMessage").first().waitFor();
  const open = ["Abrir", "chatJs.joinPublicChatMessage(3, 2, true)"];
  // Joining through one block changes the other as well, in its label and in the flag that its
  // click passes on.
  expect(await states()).toEqual([open, open]);

  // It may be the app's first page, such as after a tapped message.
  await run(page, "mirvela.cleanHistory()", 'mirvela.loadPage("notifications")');
  await openChat(page, 3, 2);
  await run(page, "chatExit(true)");
  await shown(page, "notifications").waitFor();
  await expect.poll(() => page.locator(".pageName--chat").count()).toBe(0);
});

test("an answer over the socket fills only the page that asked for it, and older messages come without their readers", async () => {
  const [page, line] = await openWithLine();
  await openChat(page, 2, 2);
  // Lets the request go out but loses its answer, so that the test can send one of its own.
  line.deafen();
  await inChat(page, ".content").evaluate((content) => content.scrollTo(0, 0));
  await expect.poll(() => line.lost("previous_messages")).toHaveLength(1);
  line.mend();
  const by = { id: 22, name: "Lola", avatar: "" };
  const messages = [
    { type: "message", id: 1, text: "primero", by, date: {} },
    { type: "see_message", users: [by] },
  ];
  // The frame also carries readers. They belong to an old message, so they must not appear below
  // the newest one.
  await push({ type: "previous_messages", chat: { type: 2, id: 2, hasMoreMessages: false, messageMinId: 1 }, messages });
  await expect.poll(() => inChat(page, ".chatMessageText").first().textContent()).toBe("primero");
  expect(await seenRow(page)).toEqual([]);

  await openChat(page, 3, 2);
  line.deafen();
  await choose(page, "Usuarios en el chat");
  await expect.poll(() => line.lost("current_users_in_chat")).toHaveLength(1);
  line.mend();
  // The answer for chat 9 comes first and must not fill the page, which asked about chat 2.
  for (const id of [9, 2])
    await push({ type: "current_users_in_chat", chat: { type: 3, id }, users: [{ id, name: `De ${id}` }] });
  await expect.poll(() => shown(page, "chat_users").locator(".userListName").allTextContents()).toEqual(["De 2"]);
});

test.each(["android", "ios"] as const)("on %s the input and the last message stay above the keyboard", async (platform) => {
  const page = await openSignedIn({ platform, width: 360, height: 700 });
  await openChat(page, 2, 1);
  const field = inChat(page, "textarea");
  await field.tap();
  await page.evaluate(() => window.simulatedPhone.showKeyboard(280));
  // Gives the height of the input only if all is in sight, otherwise false, so one poll checks
  // place and size. Of 700 px the keyboard takes 280, which leaves 420.
  const isInSight = async () => {
    const [input, bubble] = [(await field.boundingBox())!, (await inChat(page, ".chatMessage").last().boundingBox())!];
    return input.y + input.height <= 420 && bubble.y + bubble.height <= input.y && bubble.y > 100 && input.height;
  };
  await expect.poll(isInSight).toBe(48);
  // Fills its line almost to the end.
  await field.fill("Mañana vemos la siguiente juntos");
  await atRest(page);
  expect(await isInSight()).toBe(48);
  await field.fill("1\n2\n");
  // Three lines, the last one empty, make 96: 48 for the first and 24 for each further one.
  await expect.poll(isInSight).toBe(96);
  await say(page, "1\n2\n3\n4\n5\n6");
  await expect.poll(isInSight).toBe(48);
  // Sending must not take the focus from the field, or the phone's keyboard would close.
  expect(await field.evaluate((element) => element === document.activeElement)).toBe(true);
});

test("a chat that shows its end goes on showing it when the phone is turned, on screen or behind another page", async () => {
  const page = await openSignedIn();
  await openChat(page, 2, 1);
  const content = inChat(page, ".content");
  // The distance to the end, rounded because scroll positions can be fractions.
  const below = () => content.evaluate((it) => Math.round(it.scrollHeight - it.clientHeight - it.scrollTop));
  const turn = (width: number, height: number) => page.setViewportSize({ width, height });
  await turn(844, 390);
  await expect.poll(below).toBe(0);
  await turn(390, 844);
  await expect.poll(below).toBe(0);
  await run(page, 'mirvela.loadPage("notifications")');
  // Turns the phone while the chat is behind another page. It has to find its end again when it
  // comes back.
  await turn(320, 500);
  await run(page, "mirvela.goBack()");
  await expect.poll(below).toBe(0);
  // Whoever has scrolled up to read must not be pulled down by a turn. The pause lets the page
  // notice the scrolling first.
  await content.evaluate((it) => it.scrollBy(0, -2000));
  await letPass(page, 100);
  await turn(500, 320);
  await letPass(page, 500);
  expect(await below()).toBeGreaterThan(100);
});

test("only members read or write a private chat", async () => {
  const app = new URL(await address());
  const call = (path: string) => fetch(`${app}api/json/get/${path}`).then((response) => response.json());
  const { sessionId } = (await call("login/v1/key/?username=bruno&password=bruno")).result;
  expect((await call(`chat/v1/key/${sessionId}?type=2&chatId=1`)).error.code).toBe(26);
  const socket = new WebSocket(`ws://127.0.0.1:${Number(app.port) + 1}/?sessionId=${sessionId}&lastMessageId=1`);
  // Collects from before the socket opens, so a chat message delivered right on connecting would
  // spoil the expected list, too.
  const heard: unknown[] = [];
  socket.on("message", (frame) => heard.push(JSON.parse(String(frame))));
  await once(socket, "open");
  const chat = { type: 2, id: 1, text: "hola", firstMessageId: 9e9 };
  // Five requests, three frames in return: two refusals and the pong. The ping goes last, so its
  // answer shows that the others have been dealt with and that nothing of the chat was among the
  // replies.
  for (const type of ["see_previous_messages", "current_users_in_chat", "join_to_public_chat", "send_message", "ping"]) {
    socket.send(JSON.stringify({ section: "chat", type, chat }));
  }
  await expect.poll(() => heard).toMatchObject([{ error: "chat_not_exists" }, { error: "not_in_chat" }, { type: "pong" }]);
  socket.close();
});
