import { mirvela } from "../../app/mirvela";
import type { PageScript } from "../../app/types";
import { openAd } from "../../shell/ads/openAd";
import "./debug.css";
import template from "./test_ads.page.hbs";

/** One ad slot among enough lines to scroll it out of sight. */
export default {
  template,
  load() {
    const banner = mirvela.content("test_ads", mirvela.template("test_ads", false))?.querySelector(".webViewBanner");
    mirvela.linearLoading(false);
    openAd(banner, "fichaInfo", "rectangle, horizontal");
  },
} satisfies PageScript<"test_ads">;
