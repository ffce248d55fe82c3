/*
 * Draws the settings screen at once and fills in the summaries that need the service as its
 * answers come. The channels and sites are requested as sources, the friend requests in a call of
 * their own, and each answer rewrites the subtitle of its row. What was kept from an earlier visit
 * is dropped first, so that the screens behind the rows don't take it for fresh.
 */
import { addToScope } from "../../app/actions/scope";
import { askTogether } from "../../app/api/ask";
import type { SourceName } from "../../app/api/sources";
import { mirvela } from "../../app/mirvela";
import type { PageScript } from "../../app/types";
import { channelsSummary, sitesSummary } from "../../discovery/whatsOn/choices/choiceRules";
import { freshCatalogues } from "../../discovery/whatsOn/choices/freshCatalogues";
import { reopenConsentForm } from "../../shell/ads/consent";
import { writeSubtitle } from "../../shell/settingsSubtitle";
import { keepFriendRequests, settingsData } from "./keptRequests";
import { settingsReportError } from "./selfTest";
import template from "./settings.page.hbs";
import { settingsGroups } from "./settingsRows";

export default {
  template,
  load() {
    mirvela.linearLoading(false);
    freshCatalogues.loadSettingsComponents = false;
    // Until the new answer is kept, the friend requests screen finds nothing here and asks for
    // itself.
    delete settingsData.friend_requests;
    mirvela.content("settings", mirvela.template("settings", { groups: settingsGroups() }, false));
    mirvela.getApiSources(["channels", "vod_sites"], sumUpCatalogues, true);
    askTogether({
      parts: [{ page: "friend_requests", version: "v1", done: ({ result }) => keepFriendRequests(result) }],
      vars: { brings: ["friend request"] },
    });
  },
} satisfies PageScript<"settings">;

/** One that the service has refused may be out of date, or even hold the choices of another member. */
function sumUpCatalogues(come: SourceName[]): void {
  const fresh = <Name extends SourceName>(name: Name) => (come.includes(name) ? mirvela.getSource(name) : null);
  const [channels, sites] = [fresh("channels"), fresh("vod_sites")];
  // True only when both have come. If just the channels do, their summary is written, the sites'
  // row keeps its placeholder and the flag stays false.
  freshCatalogues.loadSettingsComponents = Boolean(channels && sites);
  if (channels) writeSubtitle("tvChannels", channelsSummary(channels));
  if (sites) writeSubtitle("vod", sitesSummary(sites));
}

async function settingsPrivacy(): Promise<void> {
  if (!(await reopenConsentForm())) alert("Esta función no está disponible.");
}

/**
 * The rows in `settingsRows` call these two by name, so a renamed function needs its row changed
 * as well.
 */
const operations = { settingsPrivacy, settingsReportError };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
