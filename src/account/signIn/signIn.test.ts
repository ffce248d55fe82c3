/*
 * Checks the sign-in rules with plain values alone: which page a session opens on, how far a form
 * moves for a field, and which message stands under which field. Each test compares a returned
 * value, so the tests share nothing but constants and can run in any order.
 */
import { expect, test } from "vitest";
import type { Registration } from "../endpoints";
import { firstPage, rightSession } from "./enterApp";
import { centreField } from "./formPlace";
import { checkRegistration, type FieldErrors, placeRefusals } from "./registerRules";

const now = 1_750_000_000;
const week = 604_800;

// The first three rows pin the edge: registered at 1,749,395,201 he still gets onboarding, one
// second earlier he goes home. The second row leaves `onboardingShown` out, which counts as not
// shown.
test.each([
  ["a new user", { onboardingShown: false, registrationDate: { unix: now } }, "onboarding"],
  ["a second before his week is over", { registrationDate: { unix: now - week + 1 } }, "onboarding"],
  ["when it is over", { onboardingShown: false, registrationDate: { unix: now - week } }, "home"],
  ["an old user whose record holds texts", { onboardingShown: "0", registrationDate: { unix: `${now - week}` } }, "home"],
  ["a new user who has been through it", { onboardingShown: true, registrationDate: { unix: now } }, "home"],
])("the first page of %s", (_, user, page) => {
  expect(firstPage(rightSession(user), now)).toBe(page);
});

test("a form moves the same field to the same place, wherever it stands already", () => {
  const phone = { windowHeight: 844, statusBar: 24, keyboard: 320 };
  const fromRest = centreField({ ...phone, top: 400, moved: 0 });
  expect(fromRest).toBe(-152);
  // The field's top includes the shift already made: 340 with -60 applied is the same resting
  // place as 400 with none.
  expect(centreField({ ...phone, top: 400 - 60, moved: -60 })).toBe(fromRest);
});

const typed: Registration = {
  username: "ana",
  email: "ana@correo.es",
  emailConfirm: "ana@correo.es",
  password: "secreto",
  passwordConfirm: "secreto",
  acceptTermsAndConditions: "0",
};

// The last row breaks two rules, differing and being empty; the message for emptiness wins because
// it is written later.
test.each<[Partial<Registration>, FieldErrors]>([
  [{}, {}],
  [{ username: "  " }, { username: "El nombre de usuario no puede estar vacío." }],
  [{ emailConfirm: "Ana@correo.es" }, { emailConfirm: "Los emails introducidos no coinciden." }],
  [{ passwordConfirm: "secreto " }, { passwordConfirm: "Las contraseñas introducidos no coinciden." }],
  [{ passwordConfirm: "" }, { passwordConfirm: "La confirmación de la contraseña no puede estar vacía." }],
])("a registration with %o is objected to with %o", (changes, errors) => {
  expect(checkRegistration({ ...typed, ...changes })).toEqual(errors);
});

// Order matters: "Usuario feo" is dropped because the username already has a message, while "Ese
// nombre de correo no" moves on to the email for the same reason.
test.each<[string[], FieldErrors]>([
  [
    [
      "El nombre de usuario que introdujo es muy corto: valor mínimo de 3 caracteres",
      "LA DIRECCIÓN DE EMAIL INTRODUCIDA YA ESTÁ EN USO",
    ],
    { username: "Nombre de usuario corto, mínimo 3 caracteres", email: "La dirección de email ya está en uso" },
  ],
  [
    ["La nueva contraseña que introdujo es muy larga, valor maximo de 30 caracteres"],
    { password: "Contraseña larga, máximo 30 caracteres" },
  ],
  [
    ["Usuario vetado", "Usuario feo", "Ese nombre de correo no"],
    { username: "Usuario vetado", email: "Ese nombre de correo no" },
  ],
  [["Inténtelo mañana", "Bad password", "Ni así"], { username: "Inténtelo mañana", password: "Bad password" }],
])("the service's refusals %o find their fields", (messages, errors) => {
  expect(placeRefusals(messages)).toEqual(errors);
});
