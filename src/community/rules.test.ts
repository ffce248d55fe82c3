/*
 * Checks the rules of the community code that can be tested without a page: links, votes, replies,
 * sending, activity sentences, shared text and GIFs. Most cases stand in tables whose rows hold
 * the input and the expected result. Records go through `rightComment` or `rightActivity` where
 * the rule expects them complete.
 */
import { expect, test } from "vitest";
import { html } from "../app/templates/markup";
import { activityText } from "./activity/sentences";
import { getCommentsReplyTo, vote } from "./comments/cardRules";
import { objection } from "./composer/sendRules";
import { cleanDefaultText, columnCount, type GifTab, gifMarkdown, gifQuery, readGifs } from "./gifs/gifRules";
import { rightActivity, rightComment } from "./rightRecords";
import { shareText } from "./share/shareText";
import { inAppAction } from "./text/links";

// The order of the screens matters for "#2X7": the pattern with season and episode is tried before
// the plain title, which would take the rest as a mere suffix and give 345 alone. "#T2" fits only
// the plain one. "/user12abc" fails because a suffix has to begin with one of ? # _ -, and
// "/La-Casa-f345" because a slug has no capitals.
test.for<[string, string | undefined]>([
  ["https://www.mirvela.example/user12", "actions.loadUser(12)"],
  ["./user12#actividad", "actions.loadUser(12)"],
  ["/user12abc", undefined],
  ["https://otro.example/user12", undefined],
  ["https://www.mirvela.example.otro.example/user12", undefined],
  ["/comment987", "actions.loadComment(987)"],
  ["/la-lista-de-l12", "actions.loadList(12)"],
  ["/abcl2-f100", "fichasJs.loadFicha(100)"],
  ["/la-casa-f345?a=1#2X7", "fichasJs.loadFicha(345, 2, 7)"],
  ["/la-casa-f345#T2", "fichasJs.loadFicha(345)"],
  ["/ficha.php?f=345", "fichasJs.loadFicha(345)"],
  ["/La-Casa-f345", undefined],
  ["/butaca-s12", 'mirvela.loadPage("vod", "vod--12", {"id":12})'],
])("the link %s runs %s", ([address, expected]) => {
  expect(inAppAction(address, "https://www.mirvela.example")).toBe(expected);
});

// The counts already include the earlier vote. The same thumb again takes it back, 5 likes
// becoming 4; the other thumb moves it, so a like after a dislike gives 5 + 1 and 2 - 1.
test.for([
  ["like", "like", [4, 2], ""],
  ["like", "dislike", [6, 1], "like"],
  ["like", "", [6, 2], "like"],
  ["dislike", "dislike", [5, 1], ""],
  ["dislike", "like", [4, 3], "dislike"],
] as const)("%s after %j turns 5 and 2 into %j", ([thumb, before, [likes, dislikes], after]) => {
  // An empty text matches neither name and so stands for no vote.
  const own = (given: string) => ({ like: given === "like", dislike: given === "dislike" });
  expect(vote({ likes: 5, dislikes: 2, user: own(before) }, thumb === "like")).toEqual({ likes, dislikes, user: own(after) });
});

test("a reply answers its comment or a sibling, also when the ids come as texts", () => {
  // The replies get the ids 2 to 5. The first answers the comment itself, the second answers reply
  // 2, whose author is "r0"; 99 is nobody's id and null names none, so the last two find nothing.
  const replies = ["1", "2", "99", null].map((replyTo, i) => ({
    id: String(i + 2),
    by: { name: `r${i}` },
    replyTo,
    replies: null,
  }));
  const comment = rightComment({ id: "1", by: { name: "author" }, replies });
  expect(comment.replies.map((reply) => getCommentsReplyTo(comment, reply)?.by.name)).toEqual([
    "author",
    "r0",
    undefined,
    undefined,
  ]);
});

// Three images pass and the fourth is refused, also when it has no caption but a title. The first
// two rows have an upload under way and still get their own message, so that check has to come
// last.
test.for<[string, boolean, RegExp]>([
  [`${"![a](b) ".repeat(3)}![](url "título")`, true, /^No puede añadir mas de 3 imágenes/],
  [" \n ", true, /en blanco$/],
  ["Hola", true, /^Tiene que esperar/],
  ["![a](b) ".repeat(3), false, /^$/],
])("what keeps %j from being sent", ([text, uploading, expected]) => {
  // A text that may be sent gives no objection; the empty text in its place lets the last row
  // match /^$/.
  expect(objection(text, uploading) ?? "").toMatch(expected);
});

// Kinds without a sentence of the app's own fall back on the service's plain text, which has to
// come out escaped: "<i>" as "&lt;i&gt;".
test.for<[number, number, string]>([
  [1, 9, "Ha empezado a seguir X"],
  [1, 8, "Ha visto X"],
  [1, 14, "Ha marcado como abandonada X"],
  [1, 16, "&lt;i&gt;"],
  [1, 0, "&lt;i&gt;"],
  [2, 2, "Ha actualizado su valoracion de X a un 7.5"],
  [2, 4, "Ha actualizado su valoración de la <span>T2, A &amp; B</span> de X a un 7.5"],
  [3, 2, "Ha comentado en el capítulo 2X07 de X"],
  [3, 6, "&lt;i&gt;"],
])("activity of section %i and type %i says %j", ([section, type, expected]) => {
  // The title carries a season and an episode at once, so section and type alone decide which is
  // named: 2 and 4 take the season, 3 and 2 the episode.
  const ficha = { season: { season: 2, name: "A & B" }, episode: { season: 2, episodeText: "07" } };
  expect(activityText(rightActivity({ section, type, plainText: "<i>", data: { ficha, rating: "7.5" } }), html`X`)).toBe(
    expected,
  );
});

test("the shared text is one line of at most 100 characters", () => {
  const { message, subject } = shareText({ plainText: ` uno\n\ndos ${"x".repeat(150)}`, urlShort: "https://m.example/c1" });
  // "uno dos " has 8 characters; with 89 more and the three dots that makes exactly 100.
  expect(subject).toBe(`uno dos ${"x".repeat(89)}...`);
  expect(message).toBe(`${subject} #Mirvela https://m.example/c1`);
});

test("GIFs stand in more columns the wider the window is", () => {
  // Even a width of 90 leaves one column, not none.
  expect([90, 399, 500, 1000, 1500].map(columnCount)).toEqual([1, 2, 3, 6, 8]);
});

// The title "El faro" is searched when a single letter is typed, while "mar & sal" replaces it.
// Stickers don't use the title: with nothing typed they show what is trending.
test.for<[GifTab, string, string]>([
  ["related", "a", "gifs/search?api_key=K&q=El%20faro"],
  ["related", "mar & sal", "gifs/search?api_key=K&q=mar%20%26%20sal"],
  ["trending", "", "gifs/trending?api_key=K"],
  ["sticker", "", "stickers/trending?api_key=K"],
  ["sticker", "sol", "stickers/search?api_key=K&q=sol"],
  ["emoji", "", "stickers/search?api_key=K&q=emoji%20"],
])("the GIF tab %s with %j typed asks %s", ([type, typed, expected]) => {
  const text = cleanDefaultText(" El   faro (2021)");
  expect(gifQuery({ type, text }, typed, 24, "K")).toBe(`/v1/${expected}&limit=12&offset=24&rating=G&lang=es`);
});

// Square brackets would end the caption of a Markdown image too early, so they are written as
// entities. Without title and user name the separators go as well.
test.for([
  [" [Sí] @teo ", "ana", "&lsqb;Sí&rsqb; &commat;teo | Por &commat;ana | Ver en GIPHY"],
  [undefined, undefined, "Ver en GIPHY"],
])("a GIF called %j by %j enters the text with its credit", ([title, username, alt]) => {
  const [gif] = readGifs({ data: [{ id: "a1", title, username, images: { original: { width: "480", height: "270" } } }] });
  expect(gifMarkdown(gif!, "https://g.example")).toBe(`![${alt}](https://g.example/media/a1/giphy.gif?w=480&h=270) `);
});
