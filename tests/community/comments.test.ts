/*
 * Checks comment threads from reading and ordering to writing, voting, reporting and sharing. The
 * tests set up failures, held answers or changed answers before they open a page, because a
 * request already sent would slip past them. They then act as a user would and compare the drawn
 * thread with the last parameters the service received. Several follow one draft or one comment
 * across pages, since the app has to keep all its copies in step.
 */
import sharp from "sharp";
import { beforeEach, expect, test } from "vitest";
import { action } from "../../src/app/actions/action.ts";
import { button, changeAnswers, openReviews } from "../support/commenting.ts";
import { front, holdBack, openExplore, openSignedIn, run, shown } from "../support/phone.ts";
import { atRest } from "../support/rest.ts";
import { fail, lastAsked, refuse, requests, reset } from "../support/service.ts";

beforeEach(reset);

test("a thread is read in any order, and outlives every failure on the way", async () => {
  const page = await openSignedIn();
  await fail("comments", 500, 1);
  const list = await openReviews(page);
  const cards = list.locator("> .comment");
  const chosen = front(page).locator(".commentsOrder .active");
  await button(list, "Recargar").tap();
  await expect.poll(() => cards.count()).toBe(10);
  // Compared in full: the first page is asked for without a start or a direction.
  expect(await lastAsked("comments")).toEqual({ section: "1", pageId: "1", order: "2", limit: "10" });
  await run(page, "actions.closeSnackbar()");

  await list.locator(".textarea--1").fill("A medias");
  await button(front(page), "Votos").tap();
  // The list is disabled while a new order loads, so its return to normal marks the end of the
  // change.
  await front(page).locator(".commentComments:not(.disabled)").waitFor();
  expect(await list.locator(".textarea--1").inputValue()).toBe("A medias");
  await button(front(page), "Votos").tap();
  // The second press on the same order turns it round, which is sent as direction 1.
  await expect.poll(() => lastAsked("comments")).toMatchObject({ order: "3", direction: "1", limit: "10" });
  await front(page).locator(".commentComments:not(.disabled)").waitFor();

  await fail("comments", 500, 1);
  await button(front(page), "Fecha").tap();
  // The order by date failed, so the buttons must go back to the one that the drawn comments still
  // have: order 3, reversed.
  await expect.poll(() => chosen.getAttribute("class")).toMatch(/commentsOrder--3.*reversed/);
  expect(await list.getAttribute("class")).not.toContain("disabled");
  await expect
    .poll(async () => {
      // Scrolls again on each try, because the last card changes as more are added.
      await cards.last().scrollIntoViewIfNeeded();
      return cards.count();
    })
    .toBeGreaterThan(10);
  // The next page goes on in the old order and starts at 10, after the ten comments already there.
  expect(await lastAsked("comments")).toMatchObject({ order: "3", direction: "1", start: "10" });
});

test("a list that fails can be asked for again under a comment that was written before it came", async () => {
  const page = await openSignedIn();
  await fail("comments", 500, 1);
  // Holds back the failing answer, which leaves time to write and send a comment while the list is
  // still on its way.
  const letGo = await holdBack(page, "comments");
  await run(page, "actions.loadList(1)");
  const [form, list] = [front(page).locator(".commentForm"), front(page).locator(".commentComments")];
  await form.locator("textarea").fill("La primera");
  await button(form, "Enviar").tap();
  await list.getByText("La primera").waitFor();
  await form.locator("textarea").fill("A medias");
  letGo();
  await button(list, "Recargar").tap();
  await expect.poll(() => list.locator("> .comment").count()).toBeGreaterThan(1);
  // The comment was drawn before the list came and must not be drawn a second time by it.
  expect(await list.getByText("La primera").count()).toBe(1);
  expect(await form.locator("textarea").inputValue()).toBe("A medias");
});

test("a reply is back with its comment, whatever order has taken that off the first page, until it has been sent", async () => {
  const page = await openSignedIn();
  const list = await openReviews(page);
  // The child steps keep to the composers of top-level comments and leave out any nested deeper.
  const fields = list.locator("> .comment > .commentContent > .composer textarea");
  const order = async (name: string) => {
    await button(front(page), name).tap();
    await front(page).locator(".commentComments:not(.disabled)").waitFor();
  };
  await fields.first().waitFor();
  await order("Fecha");
  // The key of a field is the id of its comment, used below to find that comment again in the list
  // and on its own page.
  const [first, last] = await Promise.all([fields.first(), fields.last()].map((field) => field.getAttribute("data-key")));
  const field = list.locator(`.textarea--${first}`);
  await field.fill("A medias");
  await order("Fecha");
  // There are more comments than one page holds, so reversing the order takes the first one off
  // the page, and its field with it. Another press brings both back.
  expect(await field.count()).toBe(0);
  await order("Fecha");
  expect(await field.inputValue()).toBe("A medias");
  // The draft must return to its own comment and to no other.
  expect(await list.locator(`.textarea--${last}`).inputValue()).toBe("");

  // Refuses the reply once. The text must stay after that, as the copy on the comment's own page
  // shows.
  await refuse("reply_comment", 40, { times: 1 });
  await button(list.locator(`> .comment--${first} > .commentContent > .composer`), "Enviar").tap();
  await page.getByText("borre los enlaces").waitFor();
  await run(page, "actions.closeSnackbar()");
  // Takes the comment off the list again, so that the reply is sent from its own page while the
  // list has no field for it.
  await order("Fecha");
  await run(page, action("actions.loadComment", Number(first)));
  const copy = shown(page, "comment").locator(".composer");
  expect(await copy.locator("textarea").inputValue()).toBe("A medias");
  await button(copy, "Enviar").tap();
  await expect.poll(() => copy.locator("textarea").inputValue()).toBe("");
  await run(page, "mirvela.goBack()");
  await order("Fecha");
  // Back on the page, the field is empty: sending from the other copy has ended the draft here
  // too.
  expect(await field.inputValue()).toBe("");
});

test("what is folded or hidden opens one step at a time", async () => {
  const page = await openSignedIn();
  const list = await openReviews(page);
  const [first, long, blocked] = [1, 7, 8].map((id) => list.locator(`.comment--${id}`));
  const spoiler = first!.getByText("el tren pasa de largo");
  await first!.waitFor();
  // The short text offers no "Ver más", and its spoiler starts closed.
  expect([await spoiler.isVisible(), await first!.getByText("Ver más").first().isVisible()]).toEqual([false, false]);
  // Opened by keyboard. The button is called "Spoiler" while closed and takes the hidden text as
  // its name once open, so it has to be looked up anew.
  await first!.getByRole("button", { name: "Spoiler", exact: true }).press("Enter");
  await first!.getByRole("button", { name: "el tren pasa de largo", expanded: true }).waitFor();
  await spoiler.waitFor();

  expect(await first!.locator(".reply:visible").count()).toBe(3);
  await first!.getByText("Ver todas las respuestas (2 más)").tap();
  // Three replies showed at first and the button promised two more, which makes five.
  expect(await first!.locator(".reply:visible").count()).toBe(5);
  await first!.getByText("En respuesta a Teo Barral").tap();
  await list.locator(".reply.comment--2.highlight").waitFor();

  const height = async () => (await long!.locator(".commentText").boundingBox())!.height;
  expect(await height()).toBe(210);
  await button(long!, "Ver más").tap();
  // Narrowing the page after unfolding wraps the text into more lines. The height must grow with
  // them, from the folded 210 to over 260, rather than stay at what it was when opened.
  await page.setViewportSize({ width: 360, height: 800 });
  expect(await height()).toBeGreaterThan(260);

  await blocked!.getByText("usuario bloqueado").tap();
  const ending = blocked!.getByText("la hermana vuelve");
  await blocked!.getByText("Carmen Otero").waitFor();
  // The first tap brings back the author only; the spoiler notice still covers the text and takes
  // a tap of its own.
  expect(await ending.isVisible()).toBe(false);
  await blocked!.getByText("por contener spoilers").tap();
  await ending.waitFor();
});

test("votes, reports and deletions reach every copy of a comment", async () => {
  const page = await openSignedIn();
  await (await openReviews(page)).locator(".comment--4 .commentByline").tap();
  const conversation = shown(page, "comment");
  await conversation.getByText("Crítica en Línea Nueve").waitFor();
  expect(await conversation.locator(".highlight").getAttribute("class")).toContain("comment--4");

  const votes = conversation.locator(".commentActions--1");
  // Gathers the score from all pages in the document, including those behind. A set with a single
  // entry means that the copies agree.
  const copies = async () => new Set(await page.locator(".commentActions--1 .average").allTextContents());
  await votes.locator(".dislike").tap();
  await expect.poll(() => lastAsked("rating_comment")).toEqual({ commentId: "1", like: "0", forceMark: "1" });
  await votes.locator(".like").tap();
  // Read without polling, so the new score must stand in each copy right after the tap.
  expect(await copies()).toEqual(new Set(["43"]));
  await votes.locator(".like").tap();
  // Pressing the chosen vote again withdraws it: the same like, but with forceMark 0.
  await expect.poll(() => lastAsked("rating_comment")).toEqual({ commentId: "1", like: "1", forceMark: "0" });

  await button(votes, "Reportar").tap();
  await page.locator(".reportComment--report").tap();
  await page.getByRole("menuitem", { name: "El comentario contiene spam" }).tap();
  await page.getByLabel("Mensaje (Opcional)").fill("Publicidad");
  // Looked for inside the dialog, as the comment behind it has a button of the same name.
  await button(page.locator(".dialog"), "Reportar").tap();
  await page.getByText("Su reporte ha sido enviado").waitFor();
  expect(await lastAsked("report_comment")).toEqual({ commentId: "1", reportType: "spam", message: "Publicidad" });

  await button(conversation, "Borrar respuesta").tap();
  await button(page, "Borrar").tap();
  await expect.poll(() => page.locator(".comment--4").count()).toBe(0);
  // One of the five replies is gone, and the check above found it on no other page either.
  expect(await conversation.locator(".reply").count()).toBe(4);
});

test("a linked reply stays in sight while pictures above it come, until the user scrolls", async () => {
  const page = await openSignedIn();
  const pictures = ["first", "second"];
  // Both pictures go into replies above the linked one, so each pushes it down when it loads.
  await changeAnswers(page, "comment", ({ replies }) => {
    for (const [i, name] of pictures.entries()) replies[i].htmlText += `<img src="/${name}.png">`;
  });
  // Gives each picture a switch: its request stays open until the returned function is called. The
  // promise runs its body at once, so show is already the real one when it is returned.
  const [showFirst, showSecond] = await Promise.all(
    pictures.map(async (name) => {
      let show = () => {};
      const shown = new Promise<void>((resolve) => {
        show = resolve;
      });
      const body = '<svg xmlns="http://www.w3.org/2000/svg" width="300" height="240"/>';
      await page.route(`**/${name}.png`, (route) => shown.then(() => route.fulfill({ contentType: "image/svg+xml", body })));
      return show;
    }),
  );
  await run(page, "actions.loadComment(6)");
  const content = front(page).locator(".content");
  const place = async () => Math.round((await front(page).locator(".highlight").boundingBox())!.y);
  const height = () => content.evaluate((scroller) => scroller.scrollHeight);
  await front(page).locator(".highlight").waitFor();
  // Positions are measured only after all movement has ended, or the start of the comparison would
  // be off.
  await atRest(page);
  const [before, low] = [await place(), await height()];
  showFirst!();
  await expect.poll(height).toBeGreaterThan(low);
  // The content has grown, yet the reply has moved by less than 2 pixels on the screen, so the
  // scroll position was adjusted to match.
  expect(Math.abs((await place()) - before)).toBeLessThan(2);

  // The wheel acts on whatever is under the pointer, so the pointer goes over the content first.
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, -5000);
  await expect.poll(() => content.evaluate((scroller) => scroller.scrollTop)).toBe(0);
  const middle = await height();
  showSecond!();
  await expect.poll(height).toBeGreaterThan(middle);
  await atRest(page);
  // After the user has scrolled, a growing page no longer moves him: he stays at 0 although the
  // second picture loads above the linked reply.
  expect(await content.evaluate((scroller) => scroller.scrollTop)).toBe(0);
});

test("a text from the service brings no actions of its own, and its links to the site stay in the app", async () => {
  const page = await openSignedIn();
  await changeAnswers(page, "comment", (comment) => {
    // The spoiler attribute holds a quote and a bracket that would end an action's argument and
    // add a call, if it were pasted into one unescaped. The tap below opens the spoiler, which
    // must show its text and do nothing else.
    comment.htmlText = `<p class="dialog" data-onclick="mirvela.logout()">Mira <script>throw 1</script>
      <span class="spoilerText" spoiler='1"), mirvela.logout(); ("'><span>secreto</span></span>
      <a href="javascript:alert(1)">esto</a> <a target="_blank" href="/user11">a Nerea</a></p>`;
    comment.replies[0].hidden = 1;
    // Badly nested tags, three times over. The closing paragraph must still land inside the hidden
    // reply instead of slipping out of it.
    comment.replies[0].htmlText = `${"<li><div><table><li></table></div></li>".repeat(3)}<p>el final</p>`;
  });
  await run(page, "actions.loadComment(1)");
  const text = front(page).locator(".commentText");
  await text.locator(".spoilerText").tap();
  await text.getByText("secreto").waitFor();
  expect(await text.innerHTML()).not.toMatch(/<script|javascript:|target=|class="dialog"|data-onclick="mirvela/);
  expect(await front(page).locator(".replyText.hidden").getByText("el final").count()).toBe(1);
  // The link asked for a new window; it has to open the member's page within the app instead.
  await text.getByText("a Nerea").tap();
  await shown(page, "user").waitFor();
});

test("without an account a comment is shared as a picture, whatever goes wrong, and nothing else is done to it", async () => {
  const page = await openExplore({ platform: "android" });
  const shared = () =>
    page.evaluate(() => window.simulatedPhone.called("share.send").flat() as { message: string; files: string[] }[]);
  // Never answers the picture's request, so sharing has to go on without it.
  await page.route("**/never.png", () => {});
  await changeAnswers(page, "comment", (comment) => {
    comment.htmlText += '<img src="/never.png">';
  });
  await run(page, "actions.loadComment(1)");
  await front(page).locator(".like").first().tap();
  await page.getByText("Requiere una cuenta").waitFor();
  await run(page, "actions.closeDialog()");
  expect(await requests("rating_comment")).toEqual([]);

  // A route added later is tried first, so this one answers a single request and then leaves the
  // changed answers in charge.
  await page.route("**/get/comment/**", (route) => route.fulfill({ status: 500 }), { times: 1 });
  await button(front(page), "Compartir").tap();
  await page.getByText("Ha ocurrido un error desconocido").waitFor();
  // Two calls at once must lead to one share only.
  await run(page, "actions.commentShare(1)", "actions.commentShare(1)");
  await expect.poll(async () => (await shared()).length, { timeout: 60_000 }).toBe(1);
  // One request opened the page and one served the share. The failed one was answered in the
  // browser and never reached the service.
  expect(await requests("comment")).toHaveLength(2);

  const [{ message, files }] = (await shared()) as [{ message: string; files: string[] }];
  expect(message).toMatch(/^Lo mejor no es.*\.\.\. #Mirvela https:.*comment1$/);
  // The file is a data URL: what follows the comma is the picture in base64, unpacked here into
  // raw channel values.
  const { data, info } = await sharp(Buffer.from(files[0]!.split(",")[1]!, "base64"))
    .raw()
    .toBuffer({ resolveWithObject: true });
  // 380 plus a margin of 16 on both sides is 412, drawn at three times the size: 1236 pixels.
  expect(info.width).toBe((380 + 2 * 16) * 3);
  // Compares the first pixel with red 23, green 33 and blue 43, letting each channel be off by
  // less than 3.
  for (const [i, channel] of [0x17, 0x21, 0x2b].entries()) expect(Math.abs(data[i]! - channel)).toBeLessThan(3);
  expect(await front(page).locator(".linearLoading.active").count()).toBe(0);
});

test("a browser without a share sheet saves the picture and copies the text", async () => {
  const page = await openExplore();
  await run(page, "actions.loadComment(1)");
  // Set up before the tap, since a download that starts earlier than the wait would be missed.
  const saved = page.waitForEvent("download", { timeout: 60_000 });
  await button(front(page), "Compartir").tap();
  expect(await sharp(await (await saved).path()).metadata()).toMatchObject({ format: "jpeg", width: (380 + 2 * 16) * 3 });
  await page.getByText("Se ha guardado la imagen y se ha copiado el texto al portapapeles.").waitFor();
});
