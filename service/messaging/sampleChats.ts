/*
 * Makes up the past of the chats, counted back from the present so that it looks fresh at any
 * start. startRooms creates the private chats and groups, lays random chatter under a written
 * script and then settles what has been read; fillPublicRoom does the chatter for a public room
 * when Rooms creates it. Each line has its time as its id, and lines must be added in rising
 * order, because Room finds unread ones by position. The random numbers are seeded from room ids,
 * so a room draws the same choices each time.
 */
import { chatTypes } from "../../src/messaging/records.ts";
import { Random } from "../catalogue/random.ts";
import { DAY } from "../server/clock.ts";
import type { State } from "../server/state.ts";
import type { User } from "../users/users.ts";
import type { Room } from "./room.ts";
import type { Rooms } from "./rooms.ts";

const smallTalk = [
  "¿Alguien la ha empezado ya?",
  "Me ha gustado mucho más de lo que esperaba",
  "La fotografía es una maravilla",
  "Sin spoilers, por favor",
  "A mí se me hizo un poco lenta al principio, pero luego no pude parar",
  "¡Qué banda sonora!",
  "Totalmente de acuerdo",
  "Yo le he puesto un 8",
  "¿Dónde se puede ver?",
  "Ese final no me lo esperaba para nada",
  "Mejor en versión original, sin duda",
  "La tengo en pendientes desde hace meses",
  "Jajaja",
  "Esta noche la veo y os cuento",
  "El reparto está muy bien elegido, sobre todo los secundarios",
];

/** Minutes ago, who (nobody for a notice), and what. */
type Script = [minutes: number, login: string, text: string][];

/**
 * The last three lines stay unread for demo: his own line at 1488 minutes is the last that moved
 * his mark.
 */
const withTeo: Script = [
  [1500, "demo", "¿Al final fuiste al cine?"],
  [1490, "teo", "Sí, a la última sesión. Estábamos cuatro en la sala"],
  [1488, "demo", "Las mejores"],
  [26, "teo", "Julia"],
  [25, "teo", "Acabo de terminar El faro de Brisa"],
  [25, "teo", "¿Has visto ya el final?"],
];

const withNerea: Script = [
  [1700, "nerea", "Te he dejado un par de recomendaciones para el finde"],
  [1690, "demo", "¡Gracias! Empiezo por la de los gatos"],
];

/**
 * The line with an empty login becomes a notice without an author, which never counts as unread.
 */
const cineclub: Script = [
  [1480, "nerea", "¿Alguien ha empezado ya Línea Nueve?"],
  [1480, "nerea", "Voy por el tercero y no puedo dormir"],
  [1472, "teo", "Yo terminé la primera temporada anoche. El final es una locura"],
  [1471, "demo", "Sin spoilers, por favor, que empiezo hoy"],
  [1470, "demo", "¿La veis en Claqueta?"],
  [125, "", "Ximena Roa se ha unido al grupo"],
  [120, "ximena", "¡Hola! Sí, está entera en 4K"],
  [119, "ximena", "¿Hacemos maratón el viernes en mi casa? Yo pongo las palomitas"],
  [63, "demo", "Apuntadísima"],
];

const withOhara: Script = [[5000, "ohara", "Ya he vuelto. ¿Qué me he perdido?"]];

/** The chats that are there from the start. Elvira's group has years of history. */
export function startRooms(rooms: Rooms, state: State): Rooms {
  const { users, clock } = state;
  const member = (login: string): User => users.withLogin(login)!;
  const now = clock.now();
  const start = (type: number, logins: string, script: Script, name = "", earlier = 0): Room => {
    // Members join while the room is still empty, so their marks start at 0 and everything that
    // others say is unread at first.
    const room = rooms.create(type, logins.split(" ").map(member), name, now - 400 * DAY);
    // Chatter ends three days ago, or 4320 minutes; a script that goes with chatter has to begin
    // later than that, or its ids would fall below those before it.
    chatter(room, room.users, earlier, now - 3 * DAY, new Random(room.id));
    script.forEach(([minutes, login, text], i) => {
      // Adding the index keeps lines of the same minute apart and in order: the two at 25 minutes
      // get now - 1496 and now - 1495.
      const unix = now - minutes * 60 + i;
      room.add({ id: unix, unix, text, by: login ? member(login) : undefined });
    });
    for (const user of room.users) if (script !== withTeo) room.see(user, now);
    return room;
  };
  // Rooms numbers each type from 1 in the order of creation, so moving these calls changes the ids
  // and with them the seeds.
  start(chatTypes.oneToOne, "demo teo", withTeo);
  start(chatTypes.oneToOne, "demo nerea", withNerea);
  start(chatTypes.oneToOne, "demo ohara", withOhara);
  start(chatTypes.group, "demo nerea teo ximena", cineclub, "Cineclub", 130);
  // Elvira comes first in the list and is therefore the administrator.
  start(chatTypes.group, "elvira demo lola", [], "Sesión continua", 2200);

  const [firstEpisode] = state.catalogue.episodesOf(state.catalogue.titles.find((title) => title.run)!);
  for (const chat of [
    { type: chatTypes.title, id: 2 },
    { type: chatTypes.episode, id: firstEpisode!.id },
  ]) {
    const room = rooms.find(chat)!;
    room.join(member("demo"), now - 30 * DAY);
    // Joining has marked everything as read; in the title's chat the mark goes back to the third
    // line from the end, which leaves two unread, since demo is not among the talkers.
    room.members.get(member("demo"))!.seenUpTo = room.lines.at(chat.type === chatTypes.title ? -3 : -1)?.id ?? 0;
  }
  return rooms;
}

export function fillPublicRoom(room: Room, { users, clock }: State): void {
  // The type is part of the seed, so a title and an episode with the same id do not get the same
  // talk.
  const random = new Random(room.id * 7 + room.type);
  const regulars = ["nerea", "teo", "ximena", "oscar", "lola", "bruno"].map((login) => users.withLogin(login)!);
  // Three neighbours from the list: a start of 2 gives ximena, oscar and lola.
  const talkers = regulars.slice(random.int(0, 3)).slice(0, 3);
  const end = clock.today - random.int(0, 9 * DAY);
  chatter(room, talkers, random.int(4, 44), end, random);
}

/** Small talk in bursts, with hours between them, up to a time. */
function chatter(room: Room, talkers: User[], count: number, end: number, random: Random): void {
  let unix = end;
  // Times are drawn backwards from the end and reversed below, because the room needs them rising.
  const times = Array.from({ length: count }, () => {
    unix -= random.chance(0.15) ? DAY / 2 : random.int(20, 220);
    return unix;
  });
  for (const time of times.reverse()) room.add({ id: time, unix: time, text: random.pick(smallTalk), by: random.pick(talkers) });
}
