import { ask } from "../../app/api/ask";
import { sendForm } from "../../app/api/sendForm";
import { mirvela } from "../../app/mirvela";
import { settingsChannelsSave, settingsVodSave } from "../../discovery/whatsOn/choices/choices";
import { startAfresh } from "../signIn/enterApp";
import type { Onboarding } from "./data";
import { showStep } from "./pager";
import { seenEpisodes } from "./seasonRules";

const FOLLOWING = 1;

/** Milliseconds after which somebody who waits for the end may go on without it. */
const PATIENCE = 8000;

/** Ends with one of its two callbacks, also when the call is refused. */
type Save = (saved: () => void, failed: () => void) => void;

const succeeds = (save: Save): Promise<boolean> =>
  new Promise((resolve) =>
    save(
      () => resolve(true),
      () => resolve(false),
    ),
  );

/**
 * Saves all choices. Until all of them are saved nothing is finished: the user keeps them, and can try again, or go home and
 * find the first steps once more at his next login.
 */
export async function finish(page: Onboarding): Promise<void> {
  const { data, index } = page;
  if (data.ending || data.going || !data.episodes) return;
  const setEnding = (ending: boolean) => {
    data.ending = ending;
    showStep(page);
    mirvela.linearLoading(ending, index);
  };
  const offerHome = () => page.root.classList.add("unsaved");
  setEnding(true);
  const waiting = setTimeout(offerHome, PATIENCE);
  const outcomes = await Promise.all([settingsVodSave, settingsChannelsSave, titlesSave(page)].map(succeeds));
  clearTimeout(waiting);
  const isSaved = outcomes.every(Boolean);
  if (isSaved) ask({ name: "onboarding", version: "v1", vars: { type: "set" } });
  else offerHome();
  // He may have gone home without it, or a notification has taken him elsewhere.
  if (isSaved && mirvela.currentPageData.index === index) onboardingLoadHome();
  else setEnding(false);
}

function titlesSave({ data, index }: Onboarding): Save {
  const fichas = Object.fromEntries(data.selectFichas.map((id) => [id, FOLLOWING]));
  const seen = data.episodes!.flatMap((series) => seenEpisodes(series, data.selectSeasons[series.id]));
  const episodesIdJson = JSON.stringify(seen.map(({ id }) => id));
  const vars = { type: "set", method: "POST", index } as const;
  return (done, failed) => {
    const params = { episodesIdJson, forceMark: 1, disableBadgeNotifications: true };
    sendForm({
      name: "mark_fichas",
      version: "v1",
      vars,
      params: { fichas, forceMark: 1, disableBadgeNotifications: 1 },
      done: () => sendForm({ name: "mark_episodes", version: "v1.1", vars, params, done, failed }),
      failed,
    });
  };
}

export function onboardingLoadHome(): void {
  mirvela.linearLoading(false);
  startAfresh("home");
  mirvela.goBackCloseApp = true;
}
