import { action } from "../../app/actions/action";
import type { TitleRecord } from "../../titles/cards/cardModel";
import { fichasJs } from "../../titles/fichasJs";
import type { Ficha } from "../../titles/records";
import { rightTitles } from "../../titles/rightRecords";
import "./onboarding.css";

type Picker = "onboardingSelectFicha" | "onboardingSelectFichaSearch";

/** A title whose card hands its id to an operation, in place of opening. */
export const toPick = (title: Ficha, picker: Picker): TitleRecord => ({
  ...title,
  availableIn: [],
  pick: action(picker, title.id),
});

/** The same for the titles of an answer, which also go into the cache. */
export function keepToPick(answered: Ficha[], picker: Picker): TitleRecord[] {
  const titles = rightTitles(answered);
  fichasJs.setFichasData(titles);
  return titles.map((title) => toPick(title, picker));
}
