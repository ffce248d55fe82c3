/*
 * Keeps the private threads of a state and fills them with samples, some written by hand and one
 * for each of the first titles. The endpoints push new threads and letters into the very array
 * that is built here, and number them on from its letters.
 */
import { DAY, HOUR } from "../server/clock.ts";
import { part } from "../server/part.ts";
import { WEB } from "../server/webSite.ts";
import type { User } from "../users/users.ts";

/** A private message as it was typed. Ids count from 1 through all threads. */
export interface Letter {
  id: number;
  subject: string;
  text: string;
  by: User;
  unix: number;
}

/** It has the id of its first letter. */
export interface Thread {
  id: number;
  /**
   * Without the author of the first letter.
   */
  to: User[];
  letters: Letter[];
}

/**
 * The recipients are logins with blanks between them.
 */
type Sample = [subject: string, to: string, ...letters: [login: string, text: string][]];

const byHand: Sample[] = [
  [
    "Maratón del viernes",
    "demo teo",
    [
      "nerea",
      "¿Os apuntáis a un **maratón** el viernes? Propongo:\n\n- Empezar a las 19:00\n- Cenar entre la segunda y la tercera",
    ],
    ["teo", "Contad conmigo. Llevo yo el postre."],
    ["nerea", `Perfecto. Julia, faltas tú: empezamos por [esta](${WEB}/linea-nueve-f1).`],
  ],
  ["Sobre tu lista de domingos", "demo", ["lola", "Me ha encantado tu lista. ¿Me dejas añadir un par de títulos?"]],
  ["¡Cuánto tiempo!", "demo", ["ohara", "Solo quería saludar."]],
];

export const threadsOf = part(({ users, clock, catalogue }): Thread[] => {
  const older = catalogue.titles
    .slice(0, 24)
    .map(
      ({ name }, i): Sample => [
        name,
        "demo",
        [["teo", "oscar", "elvira"][i % 3]!, `¿Has visto *${name}*? Creo que te gustaría.`],
      ],
    );
  // Shared by all threads: the first takes letters 1 to 3, so the second thread has id 4 and the
  // third id 5.
  let lastId = 0;
  return [...byHand, ...older].map(([subject, to, ...written], age) => {
    // Age grows with the square of the position: the first thread is 4 hours old, the fourth 9
    // days and 4 hours.
    const start = clock.now() - 4 * HOUR - age * age * DAY;
    const letters = written.map(([login, text], i) => ({
      id: ++lastId,
      subject: i ? `Re: ${subject}` : subject,
      text,
      by: users.withLogin(login)!,
      unix: start + i * 1500,
    }));
    return { id: letters[0]!.id, to: to.split(" ").map((login) => users.withLogin(login)!), letters };
  });
});
