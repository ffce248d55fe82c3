import { addToScope } from "../../app/actions/scope";
import { askTogether } from "../../app/api/ask";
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
    delete settingsData.friend_requests;
    mirvela.content("settings", mirvela.template("settings", { groups: settingsGroups() }, false));
    mirvela.getApiSources(["channels", "vod_sites"], sumUpCatalogues, true);
    askTogether({
      parts: [{ page: "friend_requests", version: "v1", done: ({ result }) => keepFriendRequests(result) }],
      vars: { brings: ["friend request"] },
    });
  },
} satisfies PageScript<"settings">;

function sumUpCatalogues(): void {
  const [channels, sites] = [mirvela.getSource("channels"), mirvela.getSource("vod_sites")];
  freshCatalogues.loadSettingsComponents = true;
  if (channels) writeSubtitle("tvChannels", channelsSummary(channels));
  if (sites) writeSubtitle("vod", sitesSummary(sites));
}

function settingsPrivacy(): void {
  if (!reopenConsentForm()) alert("Esta función no está disponible.");
}

const operations = { settingsPrivacy, settingsReportError };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
