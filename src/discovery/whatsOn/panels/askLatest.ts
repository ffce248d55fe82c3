import { addToScope } from "../../../app/actions/scope";
import { type AnyQuestion, type Question, send } from "../../../app/api/ask";
import type { EndpointName, VersionOf } from "../../../app/api/endpoints";
import { mirvela } from "../../../app/mirvela";
import { registerComponents } from "../../../app/templates/templates";
import type { PageIndex } from "../../../app/types";
import { pickTypeMarked } from "../../../filters/engine/pickTypeMarked";
import { filtersToSend, isOutdated } from "../../../filters/lists/savedFilters";
import { dayNumber, renewNextDay } from "../../nextDay";
import "./filterBar.css";

/** What the screens share that show what comes out and what is on TV. */
registerComponents(import.meta.glob("./*.hbs", { eager: true }));

declare module "../../../app/pages/screens" {
  interface SharedData {
    /** The only question of the page whose answer still counts. */
    question?: { loading: boolean };
  }
}

interface Filling {
  bar?: boolean;
  /** The answer continues what is shown. */
  more?: boolean;
  /** Asks anew when the user comes back on another day. */
  nextDay?(): void;
}

/** Asks for the current page by its filters, in the place of whatever it has asked before; `params` are the others. */
export function askLatest<Name extends EndpointName, V extends VersionOf<Name>>(
  question: Question<Name, V, "get"> & Filling,
): void {
  askFor(mirvela.currentPageData.index, question as AnyQuestion & Filling);
}

function askFor(index: PageIndex, { more, nextDay, ...question }: AnyQuestion & Filling): void {
  const data = mirvela.getPageData(index)!.data;
  const asked = { loading: true };
  const day = dayNumber();
  const ending =
    <Outcome>(react?: (outcome: Outcome) => void) =>
    (outcome: Outcome) => {
      if (data.question !== asked) return;
      asked.loading = false;
      react?.(outcome);
    };
  data.question = asked;
  send({
    ...question,
    params: { ...(more ? data.shownFilters : filtersToSend(index)), ...question.params },
    vars: { index, allowAnonymous: true, subject: `page ${index}` },
    fillsPage: true,
    done: ending((answer) => {
      const isFirst = !data.shownFilters;
      question.done?.(answer);
      if (nextDay) renewNextDay(index, nextDay, day);
      if (isFirst && isOutdated(index)) askFor(index, { ...question, nextDay, bar: true });
    }),
    failed: ending(question.failed),
  });
}

const operations = { pickOwnMarks: pickTypeMarked };
addToScope(operations);
type Own = typeof operations;
declare module "../../../app/actions/scope" {
  interface Scope extends Own {}
}
