import { extract } from "../../app/values/text";
import type { Registration } from "../endpoints";

/** What stands under each field that is wrong. */
export type FieldErrors = Partial<Record<keyof Registration, string>>;

const whenEmpty = {
  username: "El nombre de usuario no puede estar vacío.",
  email: "El email no puede estar vació.",
  emailConfirm: "La confirmación del email no puede estar vació.",
  password: "La contraseña no puede estar vacía.",
  passwordConfirm: "La confirmación de la contraseña no puede estar vacía.",
};

/** All that can be told without asking the service. */
export function checkRegistration(form: Registration): FieldErrors {
  const errors: FieldErrors = {};
  if (form.emailConfirm !== form.email) errors.emailConfirm = "Los emails introducidos no coinciden.";
  if (form.passwordConfirm !== form.password) errors.passwordConfirm = "Las contraseñas introducidos no coinciden.";
  for (const field of Object.keys(whenEmpty) as (keyof typeof whenEmpty)[]) {
    if (!form[field].trim()) errors[field] = whenEmpty[field];
  }
  return errors;
}

/** The service's sentences are too long for the line under a field. */
function shorten(message: string): string {
  const least = extract(/valor mínimo de (\d+) caracteres/, message);
  const most = extract(/valor maximo de (\d+) caracteres/, message);
  const shorter: [phrase: string, text: string][] = [
    ["El nombre de usuario que introdujo ya está en uso", "El nombre de usuario ya está en uso"],
    ["El nombre de usuario que introdujo es muy corto", `Nombre de usuario corto, mínimo ${least} caracteres`],
    ["El nombre de usuario que introdujo es muy largo", `Nombre de usuario largo, máximo ${most} caracteres`],
    ["La nueva contraseña que introdujo es muy corta", `Contraseña corta, mínimo ${least} caracteres`],
    ["La nueva contraseña que introdujo es muy larga", `Contraseña larga, máximo ${most} caracteres`],
    ["La dirección de correo electrónico que ha introducido no es válida", "Dirección de email no válida"],
    ["La dirección de email introducida ya está en uso", "La dirección de email ya está en uso"],
  ];
  return shorter.find(([phrase]) => message.toLowerCase().includes(phrase.toLowerCase()))?.[1] ?? message;
}

/** The service doesn't say which field it refuses, so its words have to tell; what names none goes to the first field. */
export function placeRefusals(messages: string[]): FieldErrors {
  const errors: FieldErrors = {};
  for (const message of messages.map(shorten)) {
    if (!errors.username && /usuario|nombre|name/i.test(message)) errors.username = message;
    else if (/email|correo/i.test(message)) errors.email = message;
    else if (/contraseña|pass/i.test(message)) errors.password = message;
    else errors.username ??= message;
  }
  return errors;
}
