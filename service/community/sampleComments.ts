/*
 * Fills an empty comment store with invented talk on titles, seasons, episodes, people, lists,
 * walls and activities. A writer holds the store, the present moment and one random generator that
 * all the steps share, so an added or moved draw changes every later random comment. Hand-written
 * comments come first and the random ones follow. Everything goes straight into the store, so
 * nobody is notified. Only types are taken from comments.ts, which itself imports this module.
 */
import { commentSections as sections } from "../../src/community/records.ts";
import { Random } from "../catalogue/random.ts";
import type { Title } from "../catalogue/title.ts";
import { listsOf } from "../collections/lists.ts";
import { DAY, HOUR } from "../server/clock.ts";
import type { State } from "../server/state.ts";
import { activityId } from "./activityIds.ts";
import type { Comments, NewComment, StoredComment } from "./comments.ts";
import { answers, doubts, longReview, onLists, onPeople, praise, withPicture } from "./sampleTexts.ts";

/** The title whose thread has 300 comments. */
const MUCH_DISCUSSED = 3;

/** The comments that are there from the start, the same in every run. Those with the first ids stand on title 1. */
export function writeSampleComments(comments: Comments, state: State): void {
  const writer = new Writer(comments, state);
  const { titles, people } = state.catalogue;
  // Has to run first: ids are given out in order, so its opening comment gets id 1 and the replies
  // to it 2 to 6.
  showcase(writer);
  walls(writer);
  for (const title of titles) if (title.released < writer.now) reviews(writer, title);
  // A count of zero or less writes nothing, which leaves many people without comments.
  for (const { id } of people.all.slice(0, 300)) writer.some(sections.person, id, writer.random.int(-2, 2), onPeople);
  for (const list of listsOf(state).values())
    if (!list.isPrivate) writer.some(sections.list, list.id, writer.random.int(1, 3), onLists);
}

class Writer {
  readonly random = new Random(9);
  readonly now: number;

  constructor(
    private readonly comments: Comments,
    readonly state: State,
  ) {
    // Not later than twelve hours past the clock's today, so the sample dates hold still during
    // the rest of the day, and not later than the clock itself, so none lies in the future.
    this.now = Math.min(state.clock.now(), state.clock.today + 12 * HOUR);
  }

  say(
    login: string,
    section: number,
    pageId: number,
    hoursAgo: number,
    text: string,
    more: Partial<NewComment> = {},
  ): StoredComment {
    // Hours may be fractions, hence the rounding to a whole time.
    const time = Math.round(this.now - hoursAgo * HOUR);
    // The login must belong to a member, since a missing one is not caught here. The extra fields
    // come last and can override those before them.
    return this.comments.add({ section, pageId, by: this.state.users.withLogin(login)!, text, time, ...more });
  }

  answer(parent: StoredComment, login: string, hoursAgo: number, text: string, more: Partial<NewComment> = {}): StoredComment {
    // A reply takes section and page from its parent; the store sees the parent and files it there
    // instead of in the thread.
    return this.say(login, parent.section, parent.pageId, hoursAgo, text, { parent, ...more });
  }

  /** Comments of anybody, written since a time, some of them with replies. */
  some(section: number, pageId: number, count: number, texts: string[], since = 0): void {
    const { random } = this;
    const members = this.state.users.all.filter(({ isNew }) => !isNew).map(({ login }) => login);
    const logins = random.some(members, members.length);
    const said = random.some(texts, texts.length);
    // In hours, and capped at 700 days, or 16,800 hours, which is what applies when no start is
    // given. The start must lie before the writer's present, or the dates would run into the
    // future.
    const oldest = Math.min(this.now - since, 700 * DAY) / HOUR;
    for (let i = 0; i < count; i++) {
      // Between 2% and 100% of that span: with 1000 hours, from 20 to 1000 hours ago, so nothing
      // predates the start.
      const hoursAgo = oldest * (0.02 + 0.98 * random.next());
      // Squaring favours small numbers: a draw of 0.5 gives 4 likes, 0.9 gives 12.
      const votes = { likes: Math.floor(random.next() ** 2 * 16), dislikes: random.int(0, 3) };
      // Members take turns, and the text moves on by one more after each full round. With 12
      // members and 12 texts, comment 12 is again by the first member but gets text 1; without the
      // shift he would repeat text 0.
      const comment = this.say(
        logins[i % logins.length]!,
        section,
        pageId,
        hoursAgo,
        said[(i + Math.floor(i / logins.length)) % said.length]!,
        votes,
      );
      // Negative draws become 0, so most comments stay without replies.
      random.some(answers, Math.max(0, random.int(-6, 2))).forEach((text, k) => {
        // Each reply is younger than its comment: for one of 100 hours ago, the first is 90 hours
        // old and the second 80.
        this.answer(comment, random.pick(members), hoursAgo * (0.9 - k / 10), text, { likes: random.int(0, 4) });
      });
    }
  }
}

function reviews(writer: Writer, title: Title): void {
  const { random, state, now } = writer;
  const texts = title.rating > 7 ? [...praise, ...random.some(doubts, 2)] : [...doubts, ...random.some(praise, 3)];
  // Without a scene the number follows popularity: 1000 gives 3 to 5 comments. For little-known
  // titles it can fall to zero or below, and then nothing is written.
  const usual = title.scene ? random.int(11, 24) : Math.round(title.popularity / 200 - random.next() * 2);
  writer.some(sections.title, title.id, title.id === MUCH_DISCUSSED ? 300 : usual, texts, title.released);
  if (!title.scene) return;
  for (const { id, episodes } of state.catalogue.seasonsOf(title)) {
    // Only episodes out for more than a day, and three at most, so every comment has time to fall
    // after its broadcast. A season without such an episode gets none.
    const released = episodes.filter(({ date }) => date < now - DAY).slice(0, 3);
    if (released[0]) writer.some(sections.season, id, random.int(1, 3), texts, released[0].date);
    for (const episode of released) writer.some(sections.episode, episode.id, random.int(1, 2), texts, episode.date);
  }
}

/** One of everything that a thread can show. */
function showcase(writer: Writer): void {
  const say = (login: string, hoursAgo: number, text: string, more: Partial<NewComment>) =>
    writer.say(login, sections.title, 1, hoursAgo, text, more);
  const sound =
    "Lo mejor no es el misterio, es cómo suena: cada estación tiene su propio silencio. Y cuando [spoiler]el tren pasa de largo[/spoiler] entiendes el título.";
  const first = say("nerea", 50, sound, { likes: 45, dislikes: 3 });
  const reply = writer.answer(first, "teo", 30, "Totalmente. Yo la vi con auriculares y tuve que parar.", { likes: 12 });
  // Hangs from the first comment but answers the reply before it, so the thread stays one level
  // deep while the link between the two is kept.
  writer.answer(first, "ohara", 26, "¿Tanto? Tendré que darle otra oportunidad.", { replyTo: reply.id, likes: 1, dislikes: 1 });
  writer.answer(first, "demo", 20, "El capítulo del apagón es lo mejor que he visto este año.", { likes: 4, editions: 1 });
  writer.answer(first, "carmen", 9, "A mí me pareció un tostón.", { dislikes: 3 });
  writer.answer(first, "lola", 5, "Y pensar que el maquinista lo sabía desde el principio…", { hidden: 4 });
  say("ximena", 120, longReview, { likes: 38, dislikes: 2, editions: 3 });
  say("carmen", 200, "Al final la hermana vuelve en el último tren.", { likes: 34, dislikes: 4, hidden: 1 });
  say("oscar", 260, "Quien manda las cartas es la alcaldesa, y se ve venir.", { likes: 29, dislikes: 2, hidden: 1 });
  // Kept with its reply, to show how a deleted comment still holds a conversation.
  const removed = say("bruno", 300, "", { likes: 25, deleted: 2 });
  writer.answer(removed, "aitana", 290, "Se puede opinar sin faltar a nadie.", { likes: 7 });
  say("lola", 400, withPicture(1), { likes: 24, dislikes: 1 });
  say("demo", 500, "La empecé por el cartel y ya no sé cenar sin ella.", { likes: 21, dislikes: 1 });
}

/** Posts on walls, and talk under what the demo user's friends did last. */
function walls(writer: Writer): void {
  const post = writer.say("teo", sections.wall, 7, 3, "¿Maratón el sábado? Yo pongo las palomitas.", { likes: 2 });
  writer.answer(post, "nerea", 2, "Me apunto si no hay spoilers.");
  writer.say("nerea", sections.wall, 11, 70, "Propósito del año: terminar lo que empiezo antes de añadir nada a pendientes.", {
    likes: 6,
  });
  writer.say("ohara", sections.title, 2, 40, "", { deleted: 1 });
  for (const [login, count] of [
    ["demo", 5],
    ["nerea", 2],
    ["teo", 1],
  ] as const) {
    const member = writer.state.users.withLogin(login)!;
    const known = [...member.library.marks].filter(([id]) => writer.state.catalogue.title(id)!.scene);
    // The latest mark on a title with a scene. The member needs at least one, or there is nothing
    // to unpack here.
    const [titleId, { time }] = known.sort(([, one], [, other]) => other.time - one.time)[0]!;
    ["ximena", "oscar", "lola", "ohara", "elvira"].slice(0, count).forEach((friend, i) => {
      // A share of the mark's age, so the talk comes after the mark: if that was 10 hours ago, the
      // friends write 9, 8, 7, 6 and 5 hours ago.
      const hoursAgo = ((writer.now - time) / HOUR) * (0.9 - i / 10);
      writer.say(friend, sections.activity, activityId("mark", member, titleId), hoursAgo, answers[(i + 2) % answers.length]!);
    });
  }
}
