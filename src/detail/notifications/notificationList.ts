/*
 * Draws the list of one title's notifications, switches them all on or off and deletes single
 * ones. Loading stores the title's id in the page data, asks the service and puts the drawn list
 * into the page's element. The switch and the deletion read that stored id, so they do nothing
 * while there is none. A card gets its class when the list is drawn, and a deletion later builds
 * the same class again to find it. The list names its record in `brings`, and both changes name
 * the same one in `changes`.
 */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { listOf, optional, recordOf, required, toFlag, toNumber, toText } from "../../app/api/door";
import { beginChange, endChange } from "../../app/api/overlaps";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import { openPages, pageData } from "../../app/pages/pageData";
import { cleanMarkup } from "../../app/templates/cleanMarkup";
import { registerComponents } from "../../app/templates/templates";
import type { PageScript } from "../../app/types";
import { forThisUser } from "../../titles/marks/sameUser";
import { setSwitch } from "../../ui/controls/switches";
import { askToConfirm } from "../../ui/overlays/confirm";
import template from "./ficha_notifications_config.page.hbs";
import { kinds } from "./kinds";
import "./notifications.css";
import type { NotificationKind, ReleaseKey, TitleNotificationConfig } from "./records";

registerComponents(import.meta.glob("./ficha_notifications_config.hbs", { eager: true }));

const PAGE = "ficha_notifications_config";

const rightNotifications = listOf(
  recordOf<TitleNotificationConfig>({
    data: optional(recordOf<ReleaseKey>({ type: toNumber, country: toNumber, lang: toNumber })),
    auto: toFlag,
    // The title is meant as markup, so it goes through `cleanMarkup`, while the texts are only
    // turned into text.
    title: (title) => cleanMarkup(toText(title)),
    texts: listOf(toText),
  }),
);

/**
 * The class has to tell every card of a title apart, as the deletion selects by it. A release date
 * with type 1, country 2 and lang 3 gives `fichaNotificationsConfigCard--release_date--1--2--3`; a
 * kind without data ends after its section.
 */
const cardClass = (section: string, data?: ReleaseKey): string =>
  ["fichaNotificationsConfigCard", section, ...(data ? [data.type, data.country, data.lang] : [])].join("--");

/** The notifications that the user gets about one title. */
export default {
  template,

  load({ id: fichaId }, reload = false) {
    // Taken before asking: by the time the answer comes the user may be on another page, and the
    // list still belongs to this one.
    const { index } = mirvela.currentPageData;
    pageData(PAGE)!.fichaId = fichaId;
    // A reload leaves the old list standing until the answer replaces it.
    if (!reload) mirvela.content(PAGE, mirvela.template(PAGE, false));
    ask({
      name: PAGE,
      version: "v1",
      params: { fichaId },
      vars: { subject: `notifications ${index}`, brings: recordsOf(fichaId) },
      fillsPage: true,
      done({ result }) {
        const listed = rightNotifications(required(result).notifications);
        const notifications = listed.map((each) => ({ ...each, card: cardClass(each.section, each.data) }));
        const place = onPage(index, ".fichaNots");
        // The page may be gone when the answer arrives; then there is nowhere to draw.
        if (place) place.innerHTML = mirvela.component(PAGE, { notifications, actived: toFlag(result.actived) }, false);
      },
    });
  },
} satisfies PageScript<typeof PAGE>;

const recordsOf = (fichaId: number) => [`title notifications ${fichaId}`] as const;

function showActive(page: HTMLElement, on: boolean): void {
  const cards = page.querySelector<HTMLElement>(".fichaNotsCards");
  const activation = page.querySelector<HTMLElement>(".switch");
  if (!cards || !activation) return;
  // `inert` keeps the cards from being tapped or focused while the notifications are off.
  cards.inert = !on;
  cards.classList.toggle("disable", !on);
  // The switch is touched only if it stands differently, since the tap may have turned it already.
  if (activation.classList.contains("active") !== on) setSwitch(activation, on);
}

/** By title, how to give up what waits. It outlasts the page: a switch that was turned just before leaving is sent too. */
const fichaNotificationsConfigActiveST = new Map<number, () => void>();

/** Taps in quick succession send only where they end. */
function fichaNotificationsConfigActive(on = true): void {
  const fichaId = pageData(PAGE)?.fichaId;
  if (!fichaId) return;
  // The same title can be open on more than one page, so every open page that shows it is brought
  // in line. It goes along in `vars` too, and keeps the `on` of this tap.
  const showAgain = () => {
    for (const { index, data } of openPages(PAGE)) {
      const shown = data.fichaId === fichaId && onPage(index, ".fichaNots");
      if (shown) showActive(shown, on);
    }
  };
  showAgain();
  const { index } = mirvela.currentPageData;
  const changes = recordsOf(fichaId);
  const vars = { type: "set", index, subject: `notifications of ${fichaId}`, changes, showAgain } as const;
  // Wrapped at the tap and not when the timer fires, because half a second lies between the two.
  const send = forThisUser(() => {
    ask({ name: on ? "ficha_nots_active" : "ficha_nots_disable", version: "v1", vars, params: { fichaId } });
  });
  const change = { records: changes };
  // The change counts as begun from the tap on, until its timer has sent it or a later tap gives
  // it up.
  beginChange(change);
  const timer = setTimeout(() => {
    send();
    endChange(change);
  }, 500);
  // Giving up the earlier tap must come before its entry is overwritten, or its timer could no
  // longer be cleared. With taps at 0 ms (on) and 300 ms (off), only the second is sent, at about
  // 800 ms. The new change has begun by then, so the record isn't left without one in between.
  fichaNotificationsConfigActiveST.get(fichaId)?.();
  fichaNotificationsConfigActiveST.set(fichaId, () => {
    clearTimeout(timer);
    endChange(change);
  });
}

function fichaNotificationsConfigDelete(section: NotificationKind, data?: ReleaseKey, confirmed = false): void {
  const fichaId = pageData(PAGE)?.fichaId;
  // The section becomes part of a request's name and of a selector, so only the own keys of
  // `kinds` get through; an inherited name such as `constructor` doesn't.
  if (!fichaId || !Object.hasOwn(kinds, section)) return;
  if (!confirmed) {
    const [text, height] = kinds[section].deletion;
    // The confirmed action calls this same function again with `confirmed` true, which skips the
    // question and sends.
    const remove = action("fichaNotificationsConfigDelete", section, data, true);
    askToConfirm({ header: "Borrar esta configuración", text, verb: "Borrar", confirmed: remove, height });
    return;
  }
  const page = mirvela.pageSelect(mirvela.currentPageData.index);
  // Only a release date needs its type, country and lang to be told apart; for the other kinds the
  // spread of `false` adds nothing and `fichaId` goes alone.
  ask({
    name: `delete_ficha_notifications_config_${section}`,
    version: "v1",
    vars: { type: "set", changes: recordsOf(fichaId) },
    params: { fichaId, ...(section === "release_date" && data) },
    bar: true,
    // The card goes only once the request is done. `page` was taken at sending, so a change of
    // page meanwhile doesn't matter.
    done: () => document.querySelector(`${page} .${cardClass(section, data)}`)?.remove(),
  });
}

const operations = { fichaNotificationsConfigActive, fichaNotificationsConfigDelete };
// Actions reach these functions by name, so the keys of `operations` must match the names given to
// `action`.
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
