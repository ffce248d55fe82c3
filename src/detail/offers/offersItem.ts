/*
 * Builds the "Disponible en..." block and holds the functions behind its taps. The offers are
 * converted once, then each site becomes a row with its note, its lines of prices and the steps of
 * a tap. Those steps name their functions, which are found through the scope, so the markup
 * carries no closures. Whatever else a tap does, it ends by telling the service which site was
 * opened.
 */
import { type Action, action, steps } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { mirvela } from "../../app/mirvela";
import { html, type Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import type { AvailabilityGroup, AvailabilitySite, DateRecord } from "../../titles/records";
import { actions } from "../../ui/actions";
import { background } from "../../ui/content/picture";
import { closeButton } from "../../ui/overlays/dialog";
import { infoItem } from "../info/infoItem";
import "../info/items";
import { kindLine, noteOf, rightOffers, rowKind } from "./offerRules";
import "./offers.css";

registerComponents(import.meta.glob("./*.hbs", { eager: true }));

export interface Offers {
  availableIn: AvailabilityGroup[];
  fichaId: number;
  /** What the offers' counts of episodes are a part of. */
  episodes: number;
  /** On an episode's screen: opening an offer marks it as seen. */
  episodeId?: number;
  /**
   * `false` or nothing leaves the cinema out of the block.
   */
  cinema?: { now: boolean; date?: DateRecord; cover: string } | false;
  /** Opens the dialog for reporting a wrong offer. */
  report: Action;
}

/** "Disponible en...". The page calls `fitToWidth` once it is drawn. */
export function offersItem(offers: Offers): Markup {
  // Everything below reads the converted groups and not `offers.availableIn`: the calls on `sites`
  // and `user.hide` count on lists and objects being there.
  const groups = rightOffers(offers.availableIn);
  const { cinema, report } = offers;
  // A group is hidden when all its sites are, which includes a group without sites, as `every` is
  // true for an empty list. `availableHidden` counts sites and not groups: two hidden in one group
  // and one in another make 3.
  const values = {
    cinema: cinema && { ...cinema, logo: background(cinema.cover) },
    groups: groups.map(({ id, name, sites }) => ({
      name,
      hidden: sites.every(({ user }) => user.hide),
      sites: sites.map((site) => siteRow(site, id, offers)),
    })),
    availableHidden: groups.flatMap(({ sites }) => sites).filter(({ user }) => user.hide).length,
  };
  return infoItem({
    name: "availableIn",
    heading: "Disponible en...",
    controls: mirvela.component("ficha_available_controls", { report }, false),
    content: mirvela.component("ficha_info_available", values, false),
  });
}

/**
 * `episodeId` falls back to 0, which marks no episode as seen and is sent as 0 with the hit.
 */
function siteRow(site: AvailabilitySite, groupId: number, { fichaId, episodes, episodeId = 0 }: Offers) {
  const kind = rowKind(site, groupId, mirvela.vodAppleMessage);
  const addresses = [site.url, site.urlAndroid, site.urlIos] as const;
  // `kind` decides between an address and a step. Only a plain "link" gets `link`; the other three
  // kinds have `false` there and one step of their own instead. The steps that don't apply are
  // `false`, and the hit comes last for every kind.
  return {
    ...site,
    logo: background(site.cover),
    note: noteOf(site),
    kinds: site.types.map((type) => kindLine(type, episodes)),
    link: kind === "link" && { url: mirvela.vodUrl(...addresses), alternativeUrl: mirvela.vodUrlAlternative(...addresses) },
    onclick: steps(
      episodeId > 0 && action("fichasJs.markEpisode", false, episodeId, true),
      kind === "links" && action("fichaAvailableUrlsDialog", site.urls ?? []),
      kind === "discs" && action("selectTab", "dvd"),
      kind === "restricted" && action("mirvela.showVodAppleMessage"),
      action("fichaVodHit", site.id, fichaId, episodeId),
    ),
  };
}

/**
 * `allowAnonymous` lets the hit be sent without an account as well. Nothing waits for the answer.
 */
function fichaVodHit(siteId: number, fichaId: number, episodeId: number): void {
  ask({ name: "vod_hit", version: "v1", params: { siteId, fichaId, episodeId }, vars: { type: "set", allowAnonymous: true } });
}

/**
 * The height grows by 40 for each address on top of a fixed 122, so three addresses give 242. A
 * change to the height of a row has to be followed here.
 */
function fichaAvailableUrlsDialog(urls: { url: string; title: string }[]): void {
  actions.dialog({
    header: html`Opciones`,
    text: mirvela.component("ficha_available_urls", { urls }, false),
    buttons: [closeButton],
    width: 280,
    ...actions.dialogHeight(122 + 40 * urls.length),
  });
}

/** The service knows the offers of one country. */
function fichaAvailableCountry(): void {
  // The single entry is already active and carries no action.
  actions.dropdownMenu(".mainPage .fichaInfo--availableCountry", [{ text: html`España`, active: true }], false, true);
}

const operations = { fichaVodHit, fichaAvailableUrlsDialog, fichaAvailableCountry };
// `siteRow` names `fichaVodHit` and `fichaAvailableUrlsDialog` in its actions, so renaming either
// means changing both places.
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
