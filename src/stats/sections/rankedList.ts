import { action } from "../../app/actions/action";
import { setTap } from "../../app/actions/dispatch";
import { dom } from "../../app/frame/dom";

/** The big poster shows, and opens, the title of this row. */
export function highlightFichasList(row: HTMLElement): void {
  const list = row.closest(".userStats--fichasList")!;
  dom(list).find(".active").removeClass("active");
  row.classList.add("active");
  const { poster, id, title } = row.dataset;
  const link = list.querySelector(".userStats--fichasList--ficha > button")!;
  setTap(link, action("fichasJs.loadFicha", Number(id)));
  link.setAttribute("aria-label", title!);
  link.querySelector("img")!.src = poster!;
}

const timeTexts = ["text", "minutes", "hours", "count"];

/** A tap on one time writes all of its section in the next way. */
export function switchTime(time: HTMLElement): void {
  const section = time.closest<HTMLElement>(".userStats--contentItem")!;
  const next = (Number(section.dataset.currentHoursValue ?? 0) + 1) % timeTexts.length;
  section.dataset.currentHoursValue = String(next);
  for (const each of section.querySelectorAll<HTMLElement>(".userStats--hoursValue"))
    each.textContent = each.dataset[timeTexts[next]!]!;
}
