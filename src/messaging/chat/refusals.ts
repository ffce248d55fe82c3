/**
 * Turns the error of a refused chat request into the text shown to the user. Type and error
 * together form the key, so "blocked" reads differently for "new_chat" and "add_user_to_group".
 */
const unknownUser = "Este usuario no existe";

/** By the type of the answer and its error. */
const texts = new Map(
  Object.entries({
    "new_chat blocked": "No puedes crear un chat con este usuario porque te tiene bloqueado",
    "new_chat only_friends": "Tiene que ser amigo de este usuario para poder crear un chat con el",
    "new_chat chat_exists": "Ya tiene un chat abierto con este usuario",
    "new_chat nobody": "Nadie puede crear un chat con este usuario",
    "new_chat user_not_exists": unknownUser,
    "add_user_to_group blocked": "No puedes añadir a este usuario al grupo porque te tiene bloqueado",
    "add_user_to_group only_friends": "Tiene que ser amigo de este usuario para poder añadirlo al grupo",
    "add_user_to_group user_exists_in_group": "Este usuario ya esta en el grupo",
    "add_user_to_group you_not_admin": "No eres el administrador de este grupo",
    "add_user_to_group nobody": "Nadie puede añadir a un grupo a este usuario",
    "add_user_to_group user_not_exists": unknownUser,
    "messages_error blocked": "No puedes enviar ningún mensaje a este usuario porque te tiene bloqueado.",
  }),
);

/**
 * The key needs exactly one space between its halves. A pair not listed shows the raw error, as in
 * "Error: timeout" for "timeout", so the caller escapes the result before display.
 */
export const refusalText = (type: string, error: string): string => texts.get(`${type} ${error}`) ?? `Error: ${error}`;
