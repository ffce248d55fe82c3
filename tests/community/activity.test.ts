/*
 * Checks the activity feed, its comments and the member picker by acting in the app and reading
 * both the page and the recorded requests. The first test keeps two signed-in pages open at once
 * and passes an item back and forth between them through the shared service. The others use one
 * page and look at what survives a reload, a further batch or a failed request. The service is
 * reset before each test, as posts and comments would otherwise reach the next one.
 */
import { beforeEach, expect, test } from "vitest";
import { button } from "../support/commenting.ts";
import { front, openSignedIn, run, shown } from "../support/phone.ts";
import { fail, lastAsked, requests, reset } from "../support/service.ts";

beforeEach(reset);

test("a mark shows in a friend's feed, and his comment on it leads back to the item", async () => {
  const julia = await openSignedIn();
  await run(julia, "fichasJs.loadFicha(2)");
  await shown(julia, "ficha")
    .getByRole("tab", { name: /^Críticas/ })
    .waitFor();
  await run(julia, 'fichasJs.markFicha(2, "abandoned")');
  // The mark has to be with the service before the friend loads his feed, which would otherwise
  // come without it.
  await expect.poll(() => requests("mark_ficha")).toHaveLength(1);

  const teo = await openSignedIn({ user: "teo" });
  await run(teo, 'mirvela.loadPage("activity")');
  const item = shown(teo, "activity").locator(".activity").first();
  await item.getByText("Ha marcado como abandonada").waitFor();
  // The item is not his own, so he gets no button to delete it.
  expect(await item.getByLabel("Borrar actividad").count()).toBe(0);
  await button(item, "Comentar").tap();
  // Types into whatever has the focus, so this depends on the button above having moved it to the
  // comment field.
  await teo.keyboard.type("¿Ya?");
  await button(item, "Enviar").tap();
  await item.locator(".reply").getByText("¿Ya?").waitFor();

  await run(julia, 'mirvela.loadPage("notifications")');
  await front(julia).getByText("Ha comentado en tu actividad").first().tap();
  await shown(julia, "only_activity").locator(".reply.highlight").getByText("¿Ya?").waitFor();
  await button(front(julia), "Borrar actividad").tap();
  // Confirms the deletion. The helper matches names exactly, so "Borrar" does not find "Borrar
  // actividad" again.
  await button(julia, "Borrar").tap();
  await front(julia).locator(".activity").waitFor({ state: "detached" });
});

test("the own wall takes posts, keeps a half-written one over a reload, and goes on without repeating itself", async () => {
  const page = await openSignedIn();
  await run(page, 'mirvela.loadPage("activity")');
  const feed = shown(page, "activity");
  const items = feed.locator(".activity");
  const field = feed.getByLabel("Comenta en tu perfil");
  await items.first().waitFor();
  await field.fill("Hola a todos");
  // Loads the same page over the unsent text. Sending must wait until the loading bar is gone, so
  // that it is the form after the reload that still holds the text.
  await run(page, 'mirvela.loadPage("activity")');
  await feed.locator(".linearLoading.active").waitFor({ state: "detached" });
  await button(feed.locator(".activityForm"), "Enviar").tap();
  await items.first().getByText("Hola a todos").waitFor();

  const before = await items.count();
  await items.last().scrollIntoViewIfNeeded();
  await expect.poll(() => items.count()).toBeGreaterThan(before);
  // The class names tell the items apart, so an item drawn twice shrinks the set: 21 items with
  // one repeated would give a size of 20.
  const names = await items.evaluateAll((all) => all.map((item) => item.className));
  expect(new Set(names).size).toBe(names.length);

  // The locator is looked up anew at each use, so after the deletion it matches nothing and the
  // wait for "detached" ends.
  const post = items.filter({ hasText: "Hola a todos" });
  await button(post, "Borrar comentario").tap();
  await button(page, "Borrar").tap();
  await post.waitFor({ state: "detached" });
});

test("the first comment on an item of home is still there, half written, after a reload", async () => {
  const page = await openSignedIn();
  const home = shown(page, "home");
  await button(home, "Comentar").tap();
  await home.getByLabel("Escribe un comentario").first().fill("A medias");
  // Keeps hold of the element drawn before the reload. Its going away, which also counts as
  // hidden, shows that the button pressed next belongs to the new drawing.
  const drawn = await home.locator(".activity").first().elementHandle();
  await run(page, "mirvela.reloadPage()");
  await drawn!.waitForElementState("hidden");
  await button(home, "Enviar").tap();
  await home.locator(".reply").getByText("A medias").waitFor();
});

test("an item's own page shows all replies of a comment too", async () => {
  const page = await openSignedIn();
  await run(page, 'mirvela.loadPage("only_activity", "item", { id: 10113, commentId: 6 })');
  await shown(page, "only_activity").locator(".reply.comment--6.highlight").waitFor();
  // All five replies are visible without unfolding anything, though only reply 6 was asked for.
  expect(await front(page).locator(".reply:visible").count()).toBe(5);
});

test("the picker filters friends, searches members, and hands the picked one to its caller", async () => {
  const page = await openSignedIn();
  await run(page, 'mirvela.loadPage("chats")');
  await shown(page, "chats").locator("> .content > :not(.loadingContent)").first().waitFor();
  // Fails once, so the button for loading again succeeds.
  await fail("friends", 500, 1);
  await run(page, 'actions.loadSearchUser({ userFriends: true, onclick: "chatsNewUser" })');
  const picker = shown(page, "search_user");
  const friends = picker.locator(".searchUserFriends");
  await button(friends, "Recargar").tap();
  await friends.getByText("Teo Barral").waitFor();

  await picker.locator("input").fill("osc");
  // Capitals and accents do not matter: "osc" finds "Óscar". The names are read without waiting,
  // so the friends already loaded must be filtered at once.
  expect(await friends.locator(".userListName").allInnerTexts()).toEqual(["Óscar Quintela"]);
  await picker.locator("input").fill("bruno");
  await picker.locator(".searchUserList").getByText("Bruno Salas").waitFor();
  // Bruno is found among the members but is no friend, so both lists follow the same query
  // separately.
  expect(await friends.innerText()).toBe("No hay ningún resultado");
  expect(await lastAsked("search")).toMatchObject({ query: "bruno", limit: "4", sections: { 0: "2" } });

  await picker.locator("input").fill("hara");
  await run(page, "actions.closeSnackbar()");
  // The apostrophe, quotes and tag have to survive twice: as text in the list, and when the picked
  // user is handed to the action named in onclick.
  await friends.getByText(`O'Hara "<b>"`).tap();
  await shown(page, "chats").getByText(`O'Hara "<b>"`).first().waitFor();
});
