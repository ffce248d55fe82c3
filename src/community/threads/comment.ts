/*
 * Asks the service for the comment whose id the page was given, and lets `show` put it in place of
 * what the page holds. Then the view turns to the highlighted comment, unless this is a reload or
 * the user has gone to another page. A failure offers another try, except when the comment no
 * longer exists.
 */
import { ask } from "../../app/api/ask";
import { required } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { offerReload } from "../../app/pages/offerReload";
import { onPage, pageContent } from "../../app/pages/onPage";
import { html, type Markup, raw } from "../../app/templates/markup";
import type { PageIndex, PageScript } from "../../app/types";
import { comments } from "../comments/cards";
import { replaceCards } from "../comments/place";
import { goToHighlight, stayAtHighlight } from "../comments/replies";
import { cacheSubjects, nameInSentence, subjectOf } from "../comments/subjects";
import { type Comment, commentSections as sections } from "../records";
import { rightComment } from "../rightRecords";
import template from "./comment.page.hbs";

/** One comment with all its replies, under a line that says what it is about. */
export default {
  template,

  load({ id, focusForm }, reload = false) {
    const { index } = mirvela.currentPageData;
    // Made a number to equal the ids that `rightComment` gives.
    const commentId = Number(id);
    // Set by the handler of code 6 and read in `failed`, so that handler has to run first.
    let isGone = false;
    ask({
      name: "comment",
      version: "v1",
      params: { commentId },
      vars: { allowAnonymous: true, subject: `comment page ${index}`, brings: ["comment"] },
      done({ result }) {
        mirvela.linearLoading(false, index);
        show(index, rightComment(required(result)), commentId);
        // The cards are drawn even when their page lies behind another, but scrolling and focus
        // would disturb the one in front.
        if (index !== mirvela.currentPageData.index || reload) return;
        if (!focusForm) {
          stayAtHighlight();
          return;
        }
        goToHighlight();
        onPage(index, ".content textarea")?.focus();
      },
      errors: {
        6() {
          isGone = true;
          mirvela.debug(`There is no comment ${commentId}`);
        },
      },
      failed(failure) {
        // An aborted request tells nothing about the comment, so the bar and the page stay as they
        // are.
        if (failure?.statusText === "abort") return;
        mirvela.linearLoading(false, index);
        // Asking again would not bring it back.
        if (!isGone) offerReload(index);
      },
    });
  },
} satisfies PageScript<"comment">;

function show(index: PageIndex, comment: Comment, highlight: number): void {
  const content = pageContent(index);
  cacheSubjects([comment]);
  const values = { about: aboutLine(comment), cards: comments([comment], { allReplies: true, highlight }) };
  if (content) replaceCards(content, mirvela.template("comment", values, false));
}

function aboutLine(comment: Comment): Markup | undefined {
  const subject = subjectOf(comment.section, comment);
  if (!subject) return undefined;
  // The name is taken as markup; `raw` keeps `html` from escaping it.
  const name = raw(nameInSentence(subject));
  // All the lines are built before the section picks one, so parts that a section lacks need their
  // empty text. A section without a line here gives undefined, and the cards then stand without a
  // heading.
  return {
    [sections.title]: html`Crítica en ${name}`,
    [sections.episode]: html`Crítica en el capítulo ${subject.part ?? ""} de ${name}`,
    [sections.news]: html`Comentario en la noticia ${name}`,
    [sections.person]: html`Comentario en la ficha de ${name}`,
    [sections.list]: html`Comentario en la lista ${name}`,
    [sections.activity]: html`Comentario en una de las actividades de ${name}`,
    [sections.wall]: html`Comentario en el perfil de ${name}`,
    [sections.season]: html`Crítica en la temporada ${comment.ficha?.season?.season ?? ""} de ${name} "${subject.partName ?? ""}"`,
  }[comment.section!];
}
