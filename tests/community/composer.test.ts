/*
 * Drives the comment and reply forms in a browser page and checks two things side by side: what
 * the field holds and which requests reached the service. A test opens a page, works through the
 * form's buttons, the toolbar or app commands, and makes the service refuse or delay a call to
 * reach the states in between. Those recorded requests and queued refusals are shared state, so
 * they are reset before each test. A held request has to be let go by the function that holdBack
 * returned before its result can be awaited.
 */
import { beforeEach, expect, test } from "vitest";
import { button, openReviews } from "../support/commenting.ts";
import { tapTwice } from "../support/finger.ts";
import { front, holdBack, openSignedIn, run, shown } from "../support/phone.ts";
import { lastAsked, refuse, requests, reset } from "../support/service.ts";

// The request totals expected below count from this reset, so calls left over from an earlier test
// would break them.
beforeEach(reset);

test("a review is written with the toolbar, previewed, and sent once", async () => {
  const page = await openSignedIn();
  const list = await openReviews(page);
  const form = front(page).locator(".commentForm");
  const field = form.locator("textarea");
  const toolbar = page.getByRole("toolbar");
  await list.locator(".comment--1").waitFor();
  await field.tap();
  await button(form, "Enviar").tap();
  await page.getByText("No puede enviar un comentario en blanco").waitFor();
  await run(page, "actions.closeSnackbar()");

  await field.tap();
  await button(toolbar, "Mención").tap();
  await page.keyboard.type("teo");
  // The mention button leaves the caret between the quotes, so End has to step over the closing
  // one before typing goes on. Bold then wraps the word before the caret, "genial", with nothing
  // selected.
  await page.keyboard.press("End");
  await page.keyboard.type(" genial");
  await button(toolbar, "Negrita").tap();
  expect(await field.inputValue()).toBe("'@teo' **genial**");
  // Twelve line breaks make the text taller than the field. After the toolbar has changed the
  // text, less than 24 pixels may remain hidden below, so the end being edited stays in view.
  await field.fill(`${"\n".repeat(12)}'@teo' genial`);
  await button(toolbar, "Negrita").tap();
  expect(await field.evaluate((full) => full.scrollHeight - full.scrollTop - full.clientHeight)).toBeLessThan(24);
  await button(form, "Vista previa").tap();
  await shown(page, "preview_markdown").locator("strong", { hasText: "genial" }).waitFor();
  await toolbar.waitFor({ state: "hidden" });
  await run(page, "mirvela.goBack()");

  await refuse("comment", 41, { times: 1 });
  await button(form, "Enviar").tap();
  await page.getByText("Usted no tiene permitido realizar comentarios").waitFor();
  await refuse("comment", 40, { times: 1 });
  await button(form, "Enviar").tap();
  await page.getByText("borre los enlaces").waitFor();
  // The second refusal has to replace the first message instead of standing beside it.
  expect(await page.locator(".snackbarText").count()).toBe(1);
  await run(page, "actions.closeSnackbar()");
  // While this request is held, a second tap must not send again, and the field is given new text
  // that the late success must not wipe out.
  const letGo = await holdBack(page, "comment");
  await button(form, "Enviar").tap();
  await button(form, "Enviar").tap();
  await field.fill("Y otra cosa");
  letGo();
  await list.locator("> .comment").first().getByText("@teo").waitFor();
  // Two refused attempts and the held one make three. The blank comment at the start and the
  // second tap during the wait sent nothing.
  expect(await requests("comment")).toHaveLength(3);
  expect(await field.inputValue()).toBe("Y otra cosa");
  const { x, y } = (await button(form, "Enviar").boundingBox())!;
  await tapTwice(page, x + 20, y + 20, () => expect.poll(() => field.inputValue()).toBe(""));
  // Both taps land on one spot, 20 pixels inside the button's corner. They raise the total from 3
  // to 4 and bring up no message, although a tap that finds the field emptied could complain of a
  // blank comment.
  expect([await page.locator(".snackbar").count(), (await requests("comment")).length]).toEqual([0, 4]);
});

test("in a browser the first tap beside an empty reply field counts, and the toolbar leaves its buttons free", async () => {
  const page = await openSignedIn();
  await run(page, "actions.loadComment(1)");
  const form = front(page).locator(".replyForm");
  // It would keep swipes to itself.
  expect(await form.getByRole("textbox").evaluate((field) => field.scrollHeight - field.clientHeight)).toBe(0);
  await form.getByRole("textbox").tap();
  await button(front(page), `Responder a O'Hara "<b>"`).tap();
  await button(form, "No responder").tap();
  await form.locator(".replyToForm").waitFor({ state: "hidden" });
  // Typed without tapping the field again, so the text arrives only if choosing and withdrawing
  // the reply target left the focus there.
  await page.keyboard.type("Hola");
  await button(form, "Enviar").tap();
  await expect.poll(() => lastAsked("reply_comment")).toMatchObject({ replyTo: "", text: "Hola" });
});

test.for(["android", "ios"] as const)(
  "on a small %s phone a long answer to a reply stays above the keyboard",
  async (platform) => {
    const page = await openSignedIn({ platform, width: 360, height: 667 });
    await run(page, "actions.loadComment(1)");
    const form = front(page).locator(".replyForm");
    await button(front(page), `Responder a O'Hara "<b>"`).tap();
    await page.evaluate(() => window.simulatedPhone.showKeyboard(280));
    await form.getByText(`Respondiendo a O'Hara "<b>"`).waitFor();
    await page.keyboard.type("1\n2\n3\n4\n5\n6\n7");

    // Listed from top to bottom, because overlap compares each part with the one after it.
    const parts = [front(page).locator(".header"), form.locator("label"), button(form, "Enviar"), page.getByRole("toolbar")];
    // Gives the worst overlap in pixels; negative means a gap. The toolbar has no successor and is
    // measured against the keyboard's top edge, 667 - 280 = 387: a toolbar ending at 390 gives 3
    // and fails. One pixel is allowed for fractional positions.
    const overlap = async () => {
      const boxes = await Promise.all(parts.map(async (part) => (await part.boundingBox())!));
      return Math.max(...boxes.map(({ y, height }, i) => y + height - (boxes[i + 1]?.y ?? 667 - 280)));
    };
    await expect.poll(overlap).toBeLessThanOrEqual(1);

    await button(form, "Enviar").tap();
    await front(page).locator(".reply").last().getByText(`En respuesta a O'Hara "<b>"`).waitFor();
    expect(await lastAsked("reply_comment")).toMatchObject({ commentId: "1", replyTo: "3" });
    expect(await form.locator(".replyToForm").isVisible()).toBe(false);
    // The :focus selector makes this check two things at once: the field was emptied and still has
    // the focus.
    expect(await form.locator("textarea:focus").inputValue()).toBe("");
  },
);

test("pictures are uploaded and GIFs picked; a form waits for its uploads, but not for those that failed", async () => {
  const page = await openSignedIn({ platform: "android" });
  const list = await openReviews(page);
  const form = front(page).locator(".commentForm");
  const field = form.locator("textarea");
  const choose = async (menu: string, row: string) => {
    await run(page, "actions.closeSnackbar()");
    await field.focus();
    await button(page.getByRole("toolbar"), menu).tap();
    await page.getByRole("menuitem", { name: row }).tap();
  };
  await field.fill("Mira");
  await refuse("upload_comment_image", 38, { times: 1 });
  await choose("GIF", "Subir GIF desde la galeria");
  await page.getByText("La imagen ha excedido la resolución máxima de 25MP.").waitFor();
  await form.locator(".uploadImage.failed").waitFor();

  const letGo = await holdBack(page, "upload_comment_image");
  await choose("Imagen", "Subir imagen desde la galeria");
  await form.locator(".uploadImage:not(.finalized)").waitFor();
  await button(form, "Enviar").tap();
  await page.getByText("Tiene que esperar a que se suban todas las imágenes").waitFor();
  // The focus moves to another field while the upload runs. The picture's link has to go to the
  // form that asked for it, and the caret has to stay here, so that "Ho" and "la" join up.
  const reply = list.locator(".textarea--1");
  await reply.focus();
  await page.keyboard.type("Ho");
  letGo();
  await expect.poll(() => field.inputValue()).toMatch(/^Mira !\[\]\(http:\S+\/upload\/\S+\) $/);
  await page.keyboard.type("la");
  expect(await reply.inputValue()).toBe("Hola");

  await field.focus();
  await button(page.getByRole("toolbar"), "GIF").tap();
  await page.evaluate(() => window.simulatedPhone.back());
  await page.getByRole("menu").waitFor({ state: "detached" });
  expect(await field.isVisible()).toBe(true);

  // Fails just the first request for GIFs, so that the picker's own reload button has something to
  // mend.
  await page.route("**/gifs/v1/**", (route) => route.abort(), { times: 1 });
  await choose("GIF", "Buscar GIF en GIPHY");
  const picker = shown(page, "giphy");
  await button(picker, "Recargar").tap();
  await picker.locator(".giphyGif").first().waitFor();
  await picker.locator(".headerTitle input").fill("ninguno");
  await picker.getByText("No hay ningún resultado.").waitFor();
  await picker.locator(".headerTitle input").fill("velero");
  await button(picker, "Velero").tap();
  await expect.poll(() => field.inputValue()).toMatch(/!\[Velero \| .*Ver en GIPHY\]\(\S+giphy\.gif\?w=200&h=\d+\) /);

  await button(form, "Enviar").tap();
  const images = list.locator("> .comment").first().locator(".commentText img");
  const widths = () => images.evaluateAll((all: HTMLImageElement[]) => all.map((image) => image.naturalWidth).sort());
  // An image that has not loaded has a natural width of 0, hence the poll. The GIF's link asks for
  // w=200, which leaves 800 for the uploaded picture; the upload that failed adds no image.
  await expect.poll(widths).toEqual([200, 800]);
  await list.locator("> .comment").first().locator(".commentText.folded").waitFor();
});
