/*
 * Takes a new member from the registration form through the onboarding to the home page, and
 * disturbs the way with refusals, lost answers and pauses. The tests act on the page and then
 * compare two sides: what the screen shows, and which requests the service has recorded. The
 * service is shared state, so it is reset before each test, and a failure has to be arranged
 * before the step that runs into it. The counts of recorded requests prove that nothing was saved
 * twice or too early.
 */
import type { Page } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { holdAnswer, holdBack, openApp, openSignedIn, pauseAt, run, shown } from "../support/phone.ts";
import { fail, refuse, reset, sent } from "../support/service.ts";

beforeEach(reset);

/**
 * The exact name matters, because "Siguiente" or "Finalizar" would otherwise also match a longer
 * label that contains it.
 */
const button = (page: Page, name: string) => page.locator(".mainPage").getByRole("button", { name, exact: true });
const cards = (page: Page) => page.locator(".mainPage .fichas .img");

/**
 * Fills the fields one after another in the order of the object. Fields that aren't named keep
 * their text, which lets a test correct a single one.
 */
async function fill(page: Page, values: Record<string, string>): Promise<void> {
  for (const [name, value] of Object.entries(values)) await shown(page, "register").locator(`[name=${name}]`).fill(value);
}

/** Signs the new member in and takes him to the step of the series. */
async function openSeriesStep(): Promise<Page> {
  const page = await openSignedIn({ user: "nuevo" });
  await button(page, "Siguiente").tap();
  await button(page, "Siguiente").tap();
  await page.locator(".onboarding--fichas.active .fichas").first().waitFor();
  return page;
}

test("a registration is checked here, then by the service, outlasts a pause, and leads into the onboarding", async () => {
  const page = await openApp({ width: 360, height: 640 });
  await button(page, "Registrarse").tap();
  const submit = shown(page, "register").getByRole("button", { name: "Registrarse" });
  const objections = () => page.locator(".mainPage .helper.active").allTextContents();
  await submit.tap();
  // One objection for each of the five empty fields, read without waiting: they have to stand
  // there as soon as the tap is over.
  expect(await objections()).toHaveLength(5);

  // These values pass the form's own check although the service will refuse them. What stops this
  // first attempt is the unticked checkbox, so no request may have gone out yet.
  await fill(page, { username: "demo", email: "m@x", emailConfirm: "m@x", password: "abc", passwordConfirm: "abc" });
  await submit.tap();
  await page.getByText("para poder registrarse.").waitFor();
  expect(await sent("register")).toEqual([]);
  const box = (selector: string) => page.locator(selector).evaluate((element) => element.getBoundingClientRect().toJSON());
  // The message must end up below the checkbox, or it would cover the very thing it asks the user
  // to tick. The position is polled because it may still be changing.
  await expect.poll(async () => (await box(".checkbox")).bottom).toBeLessThan((await box(".snackbar")).top);
  expect((await box(".mainPage [aria-label=Volver]")).bottom).toBeLessThan((await box(".mainPage [name=username]")).top);
  await page.getByRole("checkbox").tap();
  expect(await page.locator(".snackbar:not(.hide)").count()).toBe(0);
  await submit.tap();
  await expect
    .poll(objections)
    .toEqual(["El nombre de usuario ya está en uso", "Dirección de email no válida", "Contraseña corta, mínimo 6 caracteres"]);

  await fill(page, {
    username: "Marta",
    email: "m@x.es",
    emailConfirm: "m@x.es",
    password: "secreto",
    passwordConfirm: "secreto",
  });
  // The pause comes while the second attempt is on its way. The click after it is dispatched
  // directly, without the checks that a tap makes, and must not send anything: two requests are
  // the refused attempt and this one.
  const endPause = await pauseAt(page, "register", () => submit.tap());
  await submit.dispatchEvent("click");
  expect(await sent("register")).toHaveLength(2);
  await endPause();
  await run(page, "mirvela.haveNetworkConnection()");

  // The account is made once, however often its first login fails.
  await fail("login", 500, 1);
  await submit.tap();
  await page.getByText("Ha ocurrido un error desconocido.").waitFor();
  await run(page, "actions.closeSnackbar()");
  // An empty confirmation would be an objection in a new registration. Here the next tap has to
  // get through all the same, because the account exists and just its login is left to do.
  await fill(page, { emailConfirm: "" });
  await submit.tap();
  await page.getByText("Seleccione sus sitios bajo demanda").waitFor();
  // The first two requests are the refused attempt and the one cut by the pause; the third made
  // the account. A fourth would be a second registration. The login that succeeded has to carry
  // the same values as the third.
  const [, , made, ...others] = await sent("register");
  expect(others).toEqual([]);
  expect(await sent("login")).toEqual([made]);
});

test("a registration without an answer is looked for at the login, and made again only if it isn't there", async () => {
  const page = await openApp();
  await button(page, "Registrarse").tap();
  const [email, password] = ["m@x.es", "secreto"];
  await fill(page, { username: "Marta", email, emailConfirm: email, password, passwordConfirm: password });
  await page.getByRole("checkbox").tap();
  const submit = shown(page, "register").getByRole("button", { name: "Registrarse" });
  // Loses one answer. With true the service still handles the request and the account is made,
  // with false it hears nothing; the page sees the same network failure in both cases. The route
  // serves one request, so the next attempt is free again.
  const loseOne = async (reachesService: boolean) => {
    await page.route(
      "**/register/**",
      async (route) => {
        if (reachesService) await route.fetch();
        await route.abort();
      },
      { times: 1 },
    );
    await submit.tap();
    await page.getByText("No hay conexion a Internet.").waitFor();
    await run(page, "actions.closeSnackbar()");
    // The old message has to be gone, or the next round would find its text and go on before its
    // own request had failed.
    await page.locator(".snackbar").waitFor({ state: "detached" });
  };
  await loseOne(false);
  await loseOne(true);
  expect(await page.locator(".mainPage .helper.active").count()).toBe(0);
  await submit.tap();
  await shown(page, "onboarding").waitFor();
  // The first registration doesn't reach the service. The second attempt asks the login in vain
  // and then registers, and the third finds the account by its login. That makes one registration
  // and two logins.
  expect([(await sent("register")).length, (await sent("login")).length]).toEqual([1, 2]);
});

test("Enter goes through the registration's fields, and two that differ agree again when either is put right", async () => {
  const page = await openApp({ platform: "android", width: 360, height: 640 });
  await button(page, "Registrarse").tap();
  const values = ["Marta", "m@x", "m@x.es", "secreta", "secreto"];
  await shown(page, "register").locator("[name=username]").focus();
  await page.evaluate(() => window.simulatedPhone.showKeyboard(260));
  const objections = page.locator(".mainPage .input > .helper.active");
  for (const value of values) {
    expect(await objections.count()).toBe(0);
    await page.keyboard.type(value);
    await page.keyboard.press("Enter");
  }
  await expect.poll(() => objections.count()).toBe(2);
  // They don't stay above the screen, where the form has gone for its last field.
  const email = shown(page, "register").locator("[name=email]");
  await expect.poll(async () => (await email.boundingBox())!.y).toBeGreaterThan(0);
  // The first field of the pair is corrected, not its confirmation, and the objection at the
  // confirmation has to go as well. The passwords' objection stays until their turn.
  await fill(page, { email: "m@x.es" });
  expect(await objections.allTextContents()).toEqual(["Las contraseñas introducidos no coinciden."]);
  await fill(page, { password: "secreto" });
  expect(await objections.count()).toBe(0);
});

test("the onboarding saves what was chosen, and counts as finished only when all of it is saved", async () => {
  // The first loading of the sites fails, so the onboarding has to offer a reload before anything
  // can be chosen.
  await fail("vod_sites", 500, 1);
  const page = await openSignedIn({ user: "nuevo" });
  await button(page, "Recargar").tap();
  await page.locator(".settingsVod .choiceSwitch").first().tap();
  await run(page, "mirvela.goBack()");
  await button(page, "Siguiente").tap();
  await button(page, "Siguiente").tap();
  // Two taps choose the series and drop it again, which leaves the selection empty and the way
  // forward closed.
  await cards(page).first().tap();
  await cards(page).first().tap();
  expect(await button(page, "Siguiente").isDisabled()).toBe(true);
  await cards(page).nth(1).tap();
  await button(page, "Siguiente").tap();
  const chips = page.locator(".onboardingFicha .chip");
  // The later tap wins: the third chip is chosen first, then the first one, and the message speaks
  // of season 1.
  await chips.nth(2).tap();
  await chips.nth(0).tap();
  await page.getByText("Visto hasta el capítulo 1X").waitFor();

  // A changed selection never ends from the seasons of the old one.
  await button(page, "Anterior").tap();
  await cards(page).first().tap();
  // The selection now holds two series, but their seasons are refused once. The end must stay
  // locked until a reload has brought both.
  await refuse("fichas_episodes", 99, { times: 1 });
  await button(page, "Siguiente").tap();
  await button(page, "Recargar").waitFor();
  expect(await page.locator(".onboardingEnd").isDisabled()).toBe(true);
  await button(page, "Recargar").tap();
  await expect.poll(() => page.locator(".onboardingFicha").count()).toBe(2);
  // The series chosen earlier keeps its season through the reload, and the added one starts
  // without any.
  expect(await page.locator(".onboardingFicha .chip.active").allTextContents()).toEqual(["T1"]);

  await refuse("mark_episodes", 99, { times: 1 });
  await button(page, "Finalizar").tap();
  await expect.poll(() => sent("mark_episodes")).toHaveLength(1);
  await expect.poll(() => button(page, "Finalizar").isEnabled()).toBe(true);
  // The episodes were refused, so the onboarding may not count as finished, though its button is
  // free for another try.
  expect(await sent("onboarding")).toEqual([]);
  await button(page, "Finalizar").tap();
  await shown(page, "home").waitFor();
  await expect.poll(() => sent("onboarding")).toHaveLength(1);
  // The second entry belongs to the second try, which sends the whole selection again: two series,
  // each with "1".
  expect(Object.values((await sent("mark_fichas"))[1]!.fichas!)).toEqual(["1", "1"]);
  // Number turns "0" into a falsy value, so the filter keeps just the hidden sites, here the one
  // switched off. The channels weren't touched and so aren't sent.
  expect(Object.values((await sent("user_vod_sites"))[0]!.hidden!).filter(Number)).toHaveLength(1);
  expect(await sent("user_channels")).toEqual([]);
  const pending = shown(page, "home").locator(".fichas:has(.markEpisode) .title");
  // The titles begin with the next episode: 1X01 for the series without a season, 2X01 for the one
  // seen to the end of season 1. Sorting makes the order of the cards irrelevant.
  await expect
    .poll(async () => (await pending.allTextContents()).map((text) => text.trim().slice(0, 4)).sort())
    .toEqual(["1X01", "2X01"]);
});

test("a pause locks neither the seasons nor the end of the onboarding", async () => {
  const page = await openSeriesStep();
  await cards(page).first().tap();
  let endPause = await pauseAt(page, "fichas_episodes", () => button(page, "Siguiente").tap());
  await button(page, "Recargar").tap();
  // The reload tapped during the pause must not reach the service, so the count stays at the one
  // request that the pause interrupted.
  expect(await sent("fichas_episodes")).toHaveLength(1);
  await endPause();
  await button(page, "Recargar").tap();

  endPause = await pauseAt(page, "mark_fichas", () => button(page, "Finalizar").tap());
  // The message about the pause leaves the button in reach.
  await button(page, "Finalizar").tap({ trial: true });
  expect(await page.locator(".snackbar:not(.hide)").count()).toBe(1);
  await button(page, "Finalizar").tap();
  // Once the tap during the pause has come to nothing, the buttons have to be free and the loading
  // bar gone, or the user would be stuck on this step.
  await expect.poll(() => button(page, "Anterior").isEnabled()).toBe(true);
  expect(await page.locator(".linearLoading.active").count()).toBe(0);
  expect(await sent("mark_fichas")).toHaveLength(1);
  await endPause();
  await button(page, "Finalizar").tap();
  await shown(page, "home").waitFor();
});

test("who can't save his choices goes home without them, and is through when the answer comes after all", async () => {
  const page = await openSeriesStep();
  await cards(page).first().tap();
  await button(page, "Siguiente").tap();
  await refuse("mark_fichas", 99, { times: 1 });
  await button(page, "Finalizar").tap();
  const leave = button(page, "Continuar sin guardar");
  await leave.waitFor();
  // The choices reach the service, but their answer is kept back until the user has left. The
  // onboarding is reported as finished when that answer arrives, not when he leaves.
  const { answered, letGo } = await holdAnswer(page, "mark_fichas");
  await button(page, "Finalizar").tap();
  await answered;
  await leave.tap();
  await shown(page, "home").waitFor();
  expect(await sent("onboarding")).toEqual([]);
  letGo();
  await expect.poll(() => sent("onboarding")).toHaveLength(1);
});

test("the onboarding's search adds a series once, and an emptied field ends its search", async () => {
  const page = await openSeriesStep();
  const name = (await cards(page).first().getAttribute("aria-label"))!;
  const field = shown(page, "onboarding_search").getByRole("textbox");
  // The same series is picked from the search twice. Both rounds must end with two ticked boxes,
  // and the search's own group with a single card.
  for (const _time of [1, 2]) {
    await button(page, "Buscar").tap();
    await field.fill(name);
    await shown(page, "onboarding_search").getByRole("checkbox", { name }).first().tap();
    await expect.poll(() => shown(page, "onboarding").getByRole("checkbox", { checked: true }).count()).toBe(2);
  }
  expect(await page.locator(".onboardingFichas--search .fichas").count()).toBe(1);

  await button(page, "Buscar").tap();
  await field.fill("zzzz");
  await page.getByText("No hay ningún resultado.").waitFor();
  await holdBack(page, "search");
  // The wait is set up together with the typing, so a quick request can't slip past it. Its answer
  // is held back, so that emptying the field meets a search that is still running and has to
  // cancel it.
  await Promise.all([page.waitForRequest("**/search/**"), field.fill("los")]);
  await Promise.all([page.waitForEvent("requestfailed"), field.fill("")]);
  expect(await page.locator(".mainPage .onboardingSearchContent > *").count()).toBe(0);
});
