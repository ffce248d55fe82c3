import { html, type Markup, raw } from "../../app/templates/markup";
import type { MenuItem } from "./dropdownMenu";
import { valueText } from "./menu";

export type Mark = "none" | "chosen" | "excluded";

export interface ChosenValue {
  value: string;
  excluded: boolean;
}

/** What a multiple select box holds: the mark of each row of its menu, and the values in the order in which they were chosen. */
export interface Selection {
  marks: Mark[];
  values: ChosenValue[];
}

/** What a change function learns about a tap: back to all, one value less, one more, or one that stands alone. */
const changes = { all: 0, removed: 1, added: 2, alone: 3 } as const;
export type Change = (typeof changes)[keyof typeof changes];

export interface Choice extends Selection {
  change: Change;
  value: string | false;
  /** The row that says it all when nothing in particular is chosen. */
  fallback?: MenuItem;
}

export interface BoxKind {
  /** A second tap on a row excludes it, the third takes it out. */
  excludes: boolean;
  /** An empty choice means every row. */
  nullIsAll: boolean;
}

/** What a tap on a row makes of a selection. */
export function choose(rows: MenuItem[], before: Selection, tapped: number, box: BoxKind): Choice {
  const choice = tap(rows, before, tapped, box.excludes);
  const regular = choice.marks.filter((_, i) => isRegular(rows[i]!));
  const marked = regular.filter((mark) => mark !== "none").length;
  // Rows that stand alone, and those that the menu doesn't show just now, are choices too.
  const keepsOthers = choice.change === changes.removed && choice.values.length > 0;
  const nothing = marked === 0 && choice.change !== changes.alone && !keepsOthers;
  const everything = marked > 0 && marked === regular.length;
  const fallback = rows.find((row) => (nothing && row.isNull) || (everything && row.isAll));

  if (fallback) {
    const value = nothing ? valueText(fallback.value) : false;
    return { marks: rows.map((row) => (row === fallback ? "chosen" : "none")), values: [], change: changes.all, value, fallback };
  }
  if (marked > 0) return { ...choice, marks: choice.marks.map((mark, i) => (rows[i]!.isNull || rows[i]!.isAll ? "none" : mark)) };
  if (box.nullIsAll && !choice.values.length) return { ...choice, ...allOf(rows) };
  return choice;
}

function tap(rows: MenuItem[], { marks, values }: Selection, tapped: number, excludes: boolean): Choice {
  const row = rows[tapped]!;
  const value = valueText(row.value);
  const mark = (to: Mark) => marks.map((own, i) => (i === tapped ? to : own));
  const others = values.filter((chosen) => chosen.value !== value);
  const chosen = value ? [{ value, excluded: false }] : [];
  const reported = value || false;

  if (marks[tapped] === "none" && (row.isNull || row.isAlone)) {
    const alone = rows.map((_, i): Mark => (i === tapped ? "chosen" : "none"));
    return { marks: alone, values: chosen, change: row.isNull ? changes.all : changes.alone, value: reported };
  }
  if (marks[tapped] === "none") {
    return { marks: mark("chosen"), values: [...others, ...chosen], change: changes.added, value: reported };
  }
  if (excludes && !row.isAll && marks[tapped] === "chosen") {
    return { marks: mark("excluded"), values: [...others, { value, excluded: true }], change: changes.added, value: reported };
  }
  return { marks: mark("none"), values: others, change: changes.removed, value: reported };
}

const isItem = (row: MenuItem) => !row.separator && !row.subHeader;
const isRegular = (row: MenuItem) => isItem(row) && !row.isNull && !row.isAll && !row.isAlone;

function allOf(rows: MenuItem[]): Selection {
  const values = rows.filter(isItem).map((row) => valueText(row.value));
  return {
    marks: rows.map((row) => (isItem(row) ? "chosen" : "none")),
    values: [...new Set(values)].filter(Boolean).map((value) => ({ value, excluded: false })),
  };
}

/** The box's text: the chosen rows in their order of choice, excluded ones struck through. */
export function summary(choice: Choice, rowOf: (value: string) => MenuItem): Markup {
  if (choice.fallback) return shortText(choice.fallback);
  const texts = choice.values.map(({ value, excluded }) => {
    const text = shortText(rowOf(value));
    return excluded ? html`<s>${raw(text)}</s>` : text;
  });
  return texts.filter(Boolean).join(" | ") as Markup;
}

const shortText = ({ selectText, text }: MenuItem): Markup => (selectText ? html`${selectText}` : (text ?? html``));
