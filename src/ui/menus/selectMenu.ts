import { type Action, action, steps } from "../../app/actions/action";
import type { OperationName } from "../../app/actions/operations";
import { type _dom, dom, domQueryAll } from "../../app/frame/dom";
import { mirvela } from "../../app/mirvela";
import { actions } from "../actions";
import { withdrawObjections } from "../overlays/snackbar";
import type { MenuItem } from "./dropdownMenu";
import { drawMenu, indexRows, layoutBox, type Menu, menuWindow, replaceRows, writeLabel } from "./menu";
import { placeSelectMenu, rowsHeight } from "./menuPlacement";
import { choose, type Mark, type Selection, summary } from "./selectChoice";
import "./selectMenu.css";

export interface SelectMenuOptions {
  multiple?: boolean;
  /** Names of operations that are called with (box name, value, change) after every tap in a multiple box. */
  onChange?: OperationName | OperationName[];
  onClose?: Action;
  notClose?: boolean;
  aboveDialog?: boolean;
  /** Rows that the menu doesn't show just now. The box names them all the same where they are chosen. */
  folded?: MenuItem[];
}

/** The footer's own space: 8px above and below its rows, and its line. */
const footerSpace = 17;

const members = {
  /**
   * Opens the menu of a select box. Single boxes show the chosen row's text, in `label` if it is given; multiple boxes keep a
   * hidden input per chosen value. `replaceCurrent` changes the rows of the open menu.
   */
  selectMenu(
    box: string | HTMLElement,
    rows: MenuItem[],
    label: string | false = false,
    replaceCurrent = false,
    options: SelectMenuOptions = {},
  ): void {
    const select = typeof box === "string" ? document.querySelector<HTMLElement>(box) : box;
    if (!select) return;
    const field = select.firstElementChild as HTMLElement;
    const labels = () => (label ? domQueryAll(label) : dom(field).find(".text", true));
    const place = placeSelectMenu(
      menuWindow(),
      layoutBox(field),
      rows.filter((row) => !row.fixed),
    );
    const footer = rowsHeight(rows.filter((row) => row.fixed));
    const tapRow = select.classList.contains("multiple") ? multipleTap(select, rows, options) : () => {};
    const menu: Menu = {
      rows,
      place,
      scrollHeight: place.maxHeight - (footer && footer + footerSpace),
      multiple: options.multiple,
      width: field.offsetWidth,
      class: "selectMenuAnimation",
      zIndex: options.aboveDialog ? 122 : undefined,
      onTap(row, index) {
        if (row.notFunctions) return;
        if (row.isEmpty || !options.multiple) writeLabel(labels(), row);
        if (row.isEmpty) return;
        select.classList.add("haveSelect");
        withdrawObjections();
        tapRow(index);
        if (!options.notClose && !row.notClose) actions.hideSelectMenu();
      },
    };
    const replaces = replaceCurrent && actions.dropdownMenuActived;
    indexRows(rows, replaces, options.folded);
    if (replaces) replaceRows(menu);
    else drawMenu(menu);
    select.classList.add("active");
    const close = steps(action("actions.hideSelectMenu"), options.onClose);
    mirvela.darkenAppAboveAll(true, close, true, options.aboveDialog ? 121 : undefined);
  },

  /** Empties a label; its box has nothing selected any more. */
  selectMenuIsEmpty(label: string | _dom): void {
    const labels = typeof label === "string" ? domQueryAll(label) : label;
    labels.text("").closest(".select").removeClass("haveSelect");
    actions.hideSelectMenu();
  },

  hideSelectMenu(): void {
    actions.hideDropdownMenu();
  },
};

/** Taps in a multiple box change its hidden inputs, its text and the marks of the rows. */
function multipleTap(select: HTMLElement, rows: MenuItem[], { onChange = [] }: SelectMenuOptions): (index: number) => void {
  const field = select.firstElementChild as HTMLElement;
  const kind = { excludes: select.classList.contains("without"), nullIsAll: select.classList.contains("nullIsAll") };
  const name = select.getAttribute("name") ?? "";
  let marks = rows.map((row): Mark => (row.activeWithout ? "excluded" : row.active ? "chosen" : "none"));
  return (index) => {
    const choice = choose(rows, { marks, values: readInputs(field) }, index, kind);
    marks = choice.marks;
    showMarks(marks);
    writeInputs(field, choice, name, select.getAttribute("without") ?? "");
    dom(field).find(".text", true).html(summary(choice, actions.dropdownMenuData));
    for (const operation of [onChange].flat())
      mirvela.executeFunctionByName(operation, undefined, name, choice.value, choice.change);
  };
}

function readInputs(field: HTMLElement): Selection["values"] {
  return [...field.querySelectorAll("input")].map(({ value, classList }) => ({ value, excluded: classList.contains("without") }));
}

export function writeInputs(field: HTMLElement, { values }: Pick<Selection, "values">, name: string, excludedName: string): void {
  dom(field).find("input", true).remove();
  for (const { value, excluded } of values) {
    const input = document.createElement("input");
    Object.assign(input, { type: "hidden", name: excluded ? excludedName : name, value, className: excluded ? "without" : "" });
    field.append(input);
  }
}

function showMarks(marks: Mark[]): void {
  for (const row of document.querySelectorAll<HTMLElement>(".id--dropdownMenu .dropdownMenuItem")) {
    const mark = marks[Number(row.dataset.row)];
    const check = row.querySelector(".multiple");
    dom([row, ...(check ? [check] : [])])
      .class(mark !== "none", "active")
      .class(mark === "excluded", "red");
    const [textContent, ariaLabel] = mark === "excluded" ? ["close", "Excluido"] : ["check", "Marcado"];
    if (check) Object.assign(check, { textContent, ariaLabel });
  }
}

export type SelectMenu = typeof members;
Object.assign(actions, members);
