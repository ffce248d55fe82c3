import { animateScroll } from "../../app/frame/animate";
import { mirvela } from "../../app/mirvela";
import { fichasJs } from "../../titles/fichasJs";
import { type Onboarding, steps } from "./data";

const SCROLL_TIME = 200;
/** For so long a second tap belongs to the same change of step. */
const STEP_TIME = 250;

/** Brings the panes, the dots and the buttons into line with the page's data. */
export function showStep({ data, root, part }: Onboarding): void {
  const { tab, ending } = data;
  root.style.setProperty("--step", String(tab - 1));
  root.classList.toggle("going", data.going);
  root.querySelectorAll<HTMLElement>(".onboardingPager > *").forEach((pane, i) => {
    pane.classList.toggle("active", i + 1 === tab);
    pane.inert = ending || i + 1 !== tab;
    part(`.onboardingBottomCenter--${i + 1}`).classList.toggle("disabled", i + 1 === tab);
  });
  part(".onboardingBottomCenter").ariaLabel = `Paso ${tab} de ${steps.seasons}`;

  const button = (selector: string, isShown: boolean, isEnabled: boolean) => {
    part(selector).classList.toggle("away", !isShown);
    part<HTMLButtonElement>(selector).disabled = !isShown || !isEnabled;
  };
  const canEnd = tab === steps.seasons && Boolean(data.episodes);
  button(".onboardingPrev", tab > steps.sites, !ending);
  button(".onboardingNext", !canEnd, tab < steps.series ? data.hasTiles : tab === steps.series && data.selectFichas.length > 0);
  button(".onboardingEnd", canEnd, !ending);
}

/** Goes a step on or back, from the top of the page; answers whether it did. */
export async function changeStep(page: Onboarding, by: 1 | -1): Promise<boolean> {
  const { data, root, index } = page;
  if (data.going || data.ending) return false;
  data.going = true;
  showStep(page);
  const content = root.parentElement!;
  if (content.scrollTop >= 2) {
    animateScroll(content, { top: 0 }, SCROLL_TIME);
    await mirvela.sleep(SCROLL_TIME);
  }
  data.tab += by;
  root.classList.toggle("backwards", by < 0);
  showStep(page);
  setTimeout(() => {
    data.going = false;
    showStep(page);
    fichasJs.fichasIsVisible(false, true, index);
  }, STEP_TIME);
  return true;
}
