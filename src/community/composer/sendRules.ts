const MOST_IMAGES = 3;

/** The limit, if the text has more images than that. */
function excessImages(text: string): number | false {
  return [...text.matchAll(/!\[[^\]]*\]\([^)]*\)/g)].length > MOST_IMAGES && MOST_IMAGES;
}

/** Why a text can't be sent as it is, if anything is in the way. */
export function objection(text: string, uploading: boolean): string | undefined {
  const limit = excessImages(text);
  if (limit) return `No puede añadir mas de ${limit} imágenes por comentario`;
  if (!text.trim()) return "No puede enviar un comentario en blanco";
  if (uploading) return "Tiene que esperar a que se suban todas las imágenes";
}

export const FORBIDDEN_LINKS = 40;

/** Why the service refuses a text, by its code. */
export const refusals: Record<number, string> = {
  22: "No tienes permisos para comentar en esta sección.",
  23: "No puedes enviar la respuesta debido a que este usuario te tiene bloqueado.",
  24: "No puedes comentar en el perfil debido a que este usuario te tiene bloqueado.",
  [FORBIDDEN_LINKS]:
    "El comentario contiene enlaces de sitios web no permitidos, borre los enlaces para poder realizar el comentario.",
  41: "Usted no tiene permitido realizar comentarios por incumplimiento de los Términos y Condiciones.",
};
