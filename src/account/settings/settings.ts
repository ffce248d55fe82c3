import { addToScope } from "../../app/actions/scope";
import { askTogether } from "../../app/api/ask";
import { mirvela } from "../../app/mirvela";
import type { PageScript } from "../../app/types";
import { reopenConsentForm } from "../../shell/ads/consent";
import { keepFriendRequests, settingsData } from "./keptRequests";
import { settingsReportError } from "./selfTest";
import template from "./settings.page.hbs";
import { settingsGroups } from "./settingsRows";

export default {
  template,
  load() {
    mirvela.linearLoading(false);
    delete settingsData.friend_requests;
    mirvela.content("settings", mirvela.template("settings", { groups: settingsGroups() }, false));
    mirvela.getApiSources(["channels", "vod_sites"], sumUpCatalogues, true);
    askTogether({ parts: [{ page: "friend_requests", version: "v1", done: ({ result }) => keepFriendRequests(result) }] });
  },
} satisfies PageScript<"settings">;

function settingsPrivacy(): void {
  if (!reopenConsentForm()) alert("Esta función no está disponible.");
}

const operations = { settingsPrivacy, settingsReportError };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
