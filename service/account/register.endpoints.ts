/*
 * Registers a new user in two steps: the whole form is checked first, and the user is added to the
 * shared state only if nothing was found wrong. A refusal carries every objection at once, so the
 * form can show them together.
 */
import { defaultAvatar } from "../pictures/images.ts";
import { type CallOf, refuse, set } from "../server/endpoint.ts";

const INVALID_FORM = 28;

const tooShort = (least: number): string => `El valor mínimo de ${least} caracteres no se ha alcanzado.`;
const tooLong = (most: number): string => `El valor maximo de ${most} caracteres se ha superado.`;

/** All that is wrong with a registration, in the service's own sentences. */
function objections(call: CallOf<"register">): string[] {
  const { users } = call.state;
  // The name is trimmed and the email put in lower case, just as they are stored below; the
  // password stays as typed.
  const [name, email, password] = [call.text("username").trim(), call.text("email").toLowerCase(), call.text("password")];
  const checks: [isWrong: unknown, message: string][] = [
    [name.length < 3, `El nombre de usuario que introdujo es muy corto. ${tooShort(3)}`],
    [name.length > 20, `El nombre de usuario que introdujo es muy largo. ${tooLong(20)}`],
    [users.withLogin(name), "El nombre de usuario que introdujo ya está en uso, por favor elija otro."],
    [!/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email), "La dirección de correo electrónico que ha introducido no es válida."],
    [users.all.some((user) => user.email === email), "La dirección de email introducida ya está en uso."],
    [call.text("email") !== call.text("emailConfirm"), "Las direcciones de email no coinciden."],
    [password.length < 6, `La nueva contraseña que introdujo es muy corta. ${tooShort(6)}`],
    [password.length > 100, `La nueva contraseña que introdujo es muy larga. ${tooLong(100)}`],
    [password !== call.text("passwordConfirm"), "Las contraseñas no coinciden."],
    [!call.flag("acceptTermsAndConditions"), "Tiene que aceptar los términos y condiciones."],
  ];
  return checks.filter(([isWrong]) => isWrong).map(([, message]) => message);
}

set(
  "register",
  "v1",
  (call) => {
    const error = objections(call);
    if (error.length) throw refuse(INVALID_FORM, { error });
    const { users } = call.state;
    const name = call.text("username").trim();
    // The id follows from the number of users before this one is added: with 3 of them it is 1003.
    const user = users.add({ id: 1000 + users.all.length, name, login: name.toLowerCase(), isNew: true });
    // The check for an email in use compares with lower case, so it has to be stored that way.
    Object.assign(user, { email: call.text("email").toLowerCase(), password: call.text("password"), avatar: defaultAvatar });
    return { result: true };
  },
  { open: true },
);
