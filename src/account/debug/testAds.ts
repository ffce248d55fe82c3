import { mirvela } from "../../app/mirvela";
import type { PageScript } from "../../app/types";
import "./debug.css";
import template from "./test_ads.page.hbs";

/** One ad slot among enough lines to scroll it out of sight. */
export default {
  template,
  load() {
    const element = mirvela.content("test_ads", mirvela.template("test_ads", false))?.querySelector(".webViewBanner > div");
    mirvela.linearLoading(false);
    const slot = mirvela.admobid ? mirvela.admobid.webview.fichaInfo : undefined;
    mirvela.webViewAddBanner({ element, slot, format: "rectangle, horizontal", fullWidth: false });
  },
} satisfies PageScript<"test_ads">;
