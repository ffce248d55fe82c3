/*
 * Drives the app in a browser page through notifications and private messages, and checks both
 * what the screen shows and which calls reached the service. A test signs in one or two members,
 * acts by taps or by running the app's own actions, then polls the page or the recorded requests
 * until they settle. What the service holds is shared, so it is reset before each test. Held,
 * failing or refused answers are set up before the call they concern. Where two members take part,
 * one acts and the other's page must notice without being reloaded.
 */
import type { Page } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { action } from "../../src/app/actions/action.ts";
import { answer } from "../support/chatLine.ts";
import { front, holdAnswer, holdBack, openSignedIn, run, shown } from "../support/phone.ts";
import { letPass } from "../support/rest.ts";
import { address } from "../support/serve.ts";
import { fail, refuse, requests, reset, sendFrame, sent } from "../support/service.ts";

beforeEach(reset);

/**
 * Matches while the badge has its active class, so waiting for "detached" means that the light is
 * out, not that the badge has left the document.
 */
const bell = (page: Page) => page.locator(".mainPage .notificationBadge.active");
const rows = (page: Page) => shown(page, "notifications").locator(".notificationPage");
const openList = (page: Page) => page.locator(".mainPage").getByLabel("Notificaciones", { exact: true }).tap();
/**
 * The distance is far more than a list measures here; the browser stops at the end, so no height
 * has to be read first.
 */
const scrollToEnd = (page: Page) => page.locator(".mainPage > .content").evaluate((content) => content.scrollBy(0, 1e5));
/**
 * Parameters are recorded as strings, so they are compared with "20" and not with 20.
 */
const starts = async () => (await requests("notifications")).map(({ parameters }) => parameters.start);

/**
 * Closing the message once it was seen keeps a later wait for the same text from being met by this
 * one.
 */
async function dismiss(page: Page, text: string): Promise<void> {
  await page.locator(".snackbarText", { hasText: text }).waitFor();
  await run(page, "actions.closeSnackbar()");
}

test("the list marks what it shows, is kept for a while, and each of its pages goes on from its own place", async () => {
  const page = await openSignedIn();
  await bell(page).waitFor();
  await openList(page);
  // Twenty rows are one part of the list; the next part is asked for with start 20.
  await expect.poll(() => rows(page).count()).toBe(20);
  await bell(page).waitFor({ state: "detached" });
  // The ids come back as strings keyed by their position. Three of the twenty rows are reported,
  // so those already seen aren't sent again.
  await expect
    .poll(async () => (await requests("mark_notifications"))[0]?.parameters)
    .toEqual({ notificationsId: { 0: "1", 1: "2", 2: "3" } });
  await rows(page).getByText("Para un domingo de lluvia").tap();
  await shown(page, "list").waitFor();

  // Opens a second list while the first is still in the history. It is filled without a new call,
  // which is why "0" appears just once among the starts below.
  await run(page, 'mirvela.loadPage("notifications")');
  await expect.poll(() => rows(page).count()).toBe(20);
  await scrollToEnd(page);
  await expect.poll(() => rows(page).count()).toBeGreaterThanOrEqual(40);
  // The first step back leaves the second list and the next one leaves the page that the tapped
  // row opened, so the first list is on screen again. It holds 20 rows of its own and must ask for
  // start 20 itself, whatever the second has loaded: hence "20" twice.
  await run(page, "mirvela.goBack()", "mirvela.goBack()");
  await scrollToEnd(page);
  await expect.poll(() => rows(page).count()).toBeGreaterThanOrEqual(40);
  // A list that is still at its end when a part comes goes on to the next.
  expect((await starts()).filter((start) => start !== "40")).toEqual(["0", "20", "20"]);

  // This row has no screen to go to, so the tap must end in a dialog and not in an empty page.
  await rows(page).getByText("Hemos renovado").tap();
  await page.getByText("Todavía no es posible abrir esta notificación").waitFor();
  await answer(page, "Cerrar");
  // A frame pushed by the service lights the bell again, without the app asking for anything.
  await sendFrame("notifications", { section: "notifications", num: "30" });
  await bell(page).waitFor();
  await openList(page);
  await page.locator(".mainPage .markAllNots.active").tap();
  await answer(page, "Marcar");
  await dismiss(page, "Se han marcado todas las notificaciones");
  // Read once, without polling: the bell and the button must both be out by the time the message
  // is shown.
  expect(await page.locator(".mainPage :is(.notificationBadge, .markAllNots).active").count()).toBe(0);
});

test("only what the user has had before him is marked as seen", async () => {
  const page = await openSignedIn();
  await bell(page).waitFor();
  // The answer is held while the list is opened, left, opened again and covered by a chat, so the
  // rows arrive when nobody can see them.
  const letGo = await holdBack(page, "notifications");
  await openList(page);
  await run(page, "mirvela.goBack()");
  await openList(page);
  await run(page, "chatJs.openChat(1, 2)");
  letGo();
  // Looks in the whole document because rows() needs the list to be the page on screen, and here
  // the chat covers it.
  await expect.poll(() => page.locator(".notificationPage").count()).toBe(20);
  // Nothing can be awaited for a call that must not happen, so half a second is given in which a
  // wrong one would show up.
  await letPass(page, 500);
  expect(await requests("mark_notifications")).toEqual([]);
  await bell(page).waitFor();
  await run(page, "mirvela.goBack()");
  await bell(page).waitFor({ state: "detached" });
  // One call, although the list was opened twice: the marking waits until the rows are really in
  // view.
  await expect.poll(() => requests("mark_notifications")).toHaveLength(1);
});

test("incomplete and hostile notifications are rows like the others", async () => {
  const page = await openSignedIn();
  // Markup with a link, an action and an error handler; once drawn, none of the three may be left
  // working.
  const text = '<a href="https://x.example" data-onclick="mirvela.logout()">enlace</a><img src="x" onerror="alert(1)">';
  const result = [
    { section: 5, type: 6, comment: { id: 3 } },
    { section: 4, recommendation: { fichas: null } },
    { section: 6 },
    { section: 9, text },
  ];
  // Answers inside the browser, so the list holds these four and nothing of the service's own.
  await page.route("**/get/notifications/**", (route) => route.fulfill({ json: { result } }));
  await openList(page);
  await expect.poll(() => rows(page).count()).toBe(4);
  // Rows may carry an action themselves, so for data-onclick just links are searched, as in the
  // text above.
  expect(await rows(page).locator("[href], [onerror], a[data-onclick]").count()).toBe(0);
  expect(await rows(page).last().getAttribute("data-onclick")).toBeNull();
});

test("a tapped push leads to its screen, or to the list, but never over another page", async () => {
  const page = await openSignedIn({ platform: "android" });
  const open = (id: string) => run(page, `mirvela.loadPage("open_notification", "open_notification--${id}", {"id": "${id}"})`);
  await open("3");
  await shown(page, "private_message").locator(".privateMessage").first().waitFor();
  // Going back from the message lands on the page of the push itself, which must offer a button
  // and not lead on by itself, or the user could never get past it.
  await run(page, "mirvela.goBack()");
  await shown(page, "open_notification").getByRole("button", { name: "Abrir" }).tap();
  await shown(page, "private_message").waitFor();
  // One call for the push as it was opened and one for the button.
  await expect.poll(() => requests("mark_notification")).toHaveLength(2);
  await open("c:2:1");
  await shown(page, "chat").getByText("Apuntadísima").waitFor();
  // An id that the service doesn't know falls back to the list.
  await open("999");
  await rows(page).first().waitFor();

  const letGo = await holdBack(page, "notification");
  await open("998");
  await run(page, "chatJs.openChat(1, 1)");
  letGo();
  // The page is covered by the chat, so it can be attached but not shown. Earlier pushes may have
  // left pages of the same name, hence the last one.
  await page.locator(".pageName--open_notification").last().getByText("Recargar").waitFor({ state: "attached" });
  expect(await shown(page, "chat").count()).toBe(1);
});

test("a private message is checked, refused, sent, rings the other's bell and is answered", async () => {
  const [julia, teo] = await Promise.all([openSignedIn(), openSignedIn({ user: "teo" })]);
  await run(julia, 'mirvela.loadPage("private_messages")');
  await shown(julia, "private_messages").getByText("(3) Maratón del viernes").waitFor();
  const form = shown(julia, "private_messages");
  const send = () => form.getByRole("button", { name: "Enviar mensaje" }).tap();
  await form.getByText("Escribir mensaje").tap();
  // Nobody has been added yet, so the form itself stops this, as it does below while the text is
  // empty; neither try reaches the service.
  await send();
  await dismiss(julia, "Tiene que agregar un destinatario como mínimo.");
  // Teo is chosen twice and must be listed once. The other name holds a quote and a tag, which
  // must come out as plain text.
  for (const name of ["Teo Barral", "O'Hara", "Teo Barral"]) {
    await form.getByLabel("Añadir destinatario").tap();
    await shown(julia, "search_user").getByText(name).tap();
  }
  await expect
    .poll(() => form.locator(".privateMessagesUser .ellipsis").allTextContents())
    .toEqual(["Teo Barral", `O'Hara "<b>"`]);
  await form.getByLabel("Asunto").fill("<Cena>");
  await send();
  await dismiss(julia, "Tiene que escribir un mensaje.");
  await form.locator("textarea").fill("¿Vienes **mañana**?");
  // Refused once, with the names of those who block the sender; the message has to name them, and
  // the form must keep its text so that it can be sent to the rest.
  await refuse("private_message", 45, { result: { usersBlockedMe: [{ name: `O'Hara "<b>"` }] }, times: 1 });
  await send();
  await dismiss(julia, `el usuario O'Hara "<b>" te tiene bloqueado`);
  await form.getByLabel("Quitar a O'Hara").tap();

  // A call that the pause refuses leaves the form usable.
  await refuse("private_message", 7, { requests: { blockExpiresIn: 2 }, times: 1 });
  // Each round closes the last message and sends again. While the pause lasts the text stays; the
  // emptied field shows that a try was taken.
  await expect
    .poll(async () => {
      await run(julia, "actions.closeSnackbar()", "privateMessagesSend()");
      return form.locator("textarea").inputValue();
    })
    .toBe("");
  // The blocked one, the one answered with the pause, and the one taken. Tries made during the
  // pause must not reach the service.
  expect(await requests("private_message")).toHaveLength(3);

  await bell(teo).waitFor();
  await openList(teo);
  await rows(teo).getByText("Te ha escrito: <Cena>").tap();
  const thread = shown(teo, "private_message");
  // The asterisks typed by the sender are drawn as bold, whereas the angle brackets of the subject
  // stay text.
  await thread.locator(".privateMessageText strong").waitFor();
  expect(await thread.locator(".headerTitle").innerText()).toBe("<Cena>");
  await thread.locator("textarea").fill("Claro");
  await run(teo, "actions.hideEditButtons()");
  await thread.getByRole("button", { name: "Enviar respuesta" }).tap();
  await expect.poll(() => thread.locator(".privateMessage h2").allTextContents()).toEqual(["<Cena>", "Re: <Cena>"]);
  expect(await thread.getByText("Para Teo Barral").count()).toBe(1);
  expect(await thread.locator("textarea").inputValue()).toBe("");
  const letGo = await holdBack(teo, "reply_private_message");
  await thread.locator("textarea").fill("¿A qué hora?");
  await run(teo, "actions.hideEditButtons()");
  await thread.getByRole("button", { name: "Enviar respuesta" }).tap();
  // Typed while the reply before it is still under way; its answer may clear what was sent, but
  // not this newer text.
  await thread.locator("textarea").fill("Llevo postre");
  letGo();
  await thread.getByText("¿A qué hora?").waitFor();
  expect(await thread.locator("textarea").inputValue()).toBe("Llevo postre");

  await form.getByLabel("Asunto").fill("Borrador");
  await run(julia, "mirvela.haveNetworkConnection()");
  // The list counts the first message and both replies, and is renewed behind the form, whose
  // half-written subject must survive.
  await form.getByText("(3) <Cena>").waitFor({ state: "attached" });
  expect(await form.getByLabel("Asunto").inputValue()).toBe("Borrador");
});

test("a private message that was not taken is back in its form, and goes out once", async () => {
  const page = await openSignedIn();
  const marina = { id: 2, name: "Marina Soler", avatar: "" };
  // The same steps run for a new message and for a reply. A reply has no recipients to choose, so
  // its list is empty and the checks on it are skipped.
  const forms: [open: string, verb: string, endpoint: string, recipients: string[]][] = [
    [action("mirvela.loadPage", "private_messages"), "Enviar mensaje", "private_message", ["Marina Soler"]],
    [action("mirvela.loadPage", "private_message", false, { id: 1 }), "Enviar respuesta", "reply_private_message", []],
  ];
  for (const [place, [open, verb, endpoint, recipients]] of forms.entries()) {
    const form = front(page).locator(".privateMessageForm");
    const [subject, message] = [form.getByLabel("Asunto"), form.locator("textarea")];
    const enter = async () => {
      // Two pages are opened, the member's and the form's, which is why leave() goes back twice.
      await run(page, action("actions.loadUser", 2), open);
      await form.waitFor({ state: "attached" });
      const tab = front(page).getByText("Escribir mensaje");
      if (await tab.count()) await tab.tap();
    };
    const leave = () => run(page, "mirvela.goBack()", "mirvela.goBack()");
    const send = () => form.getByRole("button", { name: verb }).tap();
    const written = async () => [
      await subject.inputValue(),
      await message.inputValue(),
      await front(page).locator(".privateMessagesUser .ellipsis").allTextContents(),
    ];
    // The number of the round is part of the text, so the count of sent messages below can't pick
    // up those of the other form.
    const texts = [`Asunto ${place}`, `Texto ${place}\nen dos líneas`, recipients];
    await enter();
    if (recipients.length) await run(page, action("privateMessagesAddUser", marina));
    await subject.fill(`Asunto ${place}`);
    await message.fill(`Texto ${place}\nen dos líneas`);
    await fail(endpoint, 500, 1);
    // The failure has to arrive after the form was left, so that the text must be kept somewhere
    // other than in the page.
    const letGo = await holdBack(page, endpoint);
    await send();
    await leave();
    letGo();
    await dismiss(page, "error desconocido");
    await enter();
    expect(await written()).toEqual(texts);

    // Here the service has taken the message but the app hasn't heard of it. Inside the loop this
    // name hides the imported answer().
    const answer = await holdAnswer(page, endpoint);
    await send();
    await answer.answered;
    await leave();
    await enter();
    expect(await written()).toEqual(texts);
    // The user, seeing the text back, sends it again before the first answer arrives; the service
    // must still end up with one message.
    await send();
    answer.letGo();
    await expect.poll(() => message.inputValue()).toBe("");
    expect((await sent(endpoint)).filter((call) => call.subject === `Asunto ${place}`)).toHaveLength(1);
    if (!recipients.length) expect(await front(page).locator(".privateMessageText").getByText("en dos líneas").count()).toBe(1);
    await leave();
    await enter();
    // Once taken, the text must not come back when the form is opened anew.
    expect(await message.inputValue()).toBe("");
    await leave();
  }
});

test("a private message that was not taken is back where it was begun only while it goes to that member", async () => {
  const page = await openSignedIn();
  const [marina, teo] = [
    { id: 2, name: "Marina Soler", avatar: "" },
    { id: 12, name: "Teo Barral", avatar: "" },
  ];
  const form = front(page).locator(".privateMessageForm");
  const leave = () => run(page, "mirvela.goBack()", "mirvela.goBack()");
  // Opens the form, begun for a member if one is given, and returns its text and recipients.
  const opened = async (user?: typeof marina) => {
    await run(page, action("actions.loadUser", 2), action("mirvela.loadPage", "private_messages", false, user ? { user } : {}));
    await form.waitFor({ state: "attached" });
    return [
      await form.locator("textarea").inputValue(),
      await front(page).locator(".privateMessagesUser .ellipsis").allTextContents(),
    ];
  };
  const send = async () => {
    await fail("private_message", 500, 1);
    await form.getByRole("button", { name: "Enviar mensaje" }).tap();
    await dismiss(page, "error desconocido");
    await leave();
  };
  await opened(marina);
  await form.getByLabel("Asunto").fill("Cena");
  await form.locator("textarea").fill("Para los dos");
  await run(page, action("privateMessagesAddUser", teo));
  await send();
  // Marina is still among the recipients, so opening the form from her brings the whole draft
  // back, Teo included.
  expect(await opened(marina)).toEqual(["Para los dos", ["Marina Soler", "Teo Barral"]]);
  await front(page).getByLabel("Quitar a Marina Soler").tap();
  await form.locator("textarea").fill("Solo para Teo");
  await send();
  // The draft now goes to Teo alone, so a form begun for Marina starts empty. Begun for nobody, it
  // gets the draft back, as checked next.
  expect(await opened(marina)).toEqual(["", ["Marina Soler"]]);
  await leave();
  expect(await opened()).toEqual(["Solo para Teo", ["Teo Barral"]]);
});

test("a friend request lights the other's bell at once, and its row leads to the requests", async () => {
  const [oscar, lola] = await Promise.all([openSignedIn({ user: "oscar" }), openSignedIn({ user: "lola" })]);
  await run(oscar, "actions.loadUser(15)");
  await shown(oscar, "user").locator(".userFriendButton").tap();
  await answer(oscar, "Enviar");
  await bell(lola).waitFor();
  await openList(lola);
  await rows(lola).getByText("Óscar Quintela").tap();
  await shown(lola, "settings_friend_requests").getByText("Óscar Quintela").waitFor();
});

test("so do a reply and a recommendation", async () => {
  const [teo, nerea] = await Promise.all([openSignedIn({ user: "teo" }), openSignedIn({ user: "nerea" })]);
  // Asked without an account; it yields the id of a comment by member 11, who then gets both the
  // reply and the recommendation.
  const written = await fetch(`${await address()}api/json/get/user_comments/v1/key/?allowAnonymous=1&userId=11`);
  const commentId = (await written.json()).result[0].id;
  const post = { type: "set", method: "POST" };
  const deeds = [
    { call: [{ ...post, getVars: { commentId } }, "reply_comment", "v1.1", { text: "¡Eso!" }], row: "¡Eso!", opens: "comment" },
    { call: [post, "recommend", "v1", { fichaId: 1, friendsId: [11] }], row: "te recomienda", opens: "ficha" },
  ];
  for (const { call, row, opens } of deeds) {
    // Cutting the brackets off the JSON array turns its items into the arguments of the call:
    // [a,"b"] becomes a,"b".
    await run(teo, `mirvela.api(${JSON.stringify(call).slice(1, -1)})`);
    await bell(nerea).waitFor();
    await openList(nerea);
    await rows(nerea).getByText(row).tap();
    await shown(nerea, opens).waitFor();
    await run(nerea, "mirvela.goBack()");
    // The light must be out before the next round, or its wait for the bell would be met by this
    // one's.
    await bell(nerea).waitFor({ state: "detached" });
  }
});
