/** The second script: everything that the first screen can do without. */
import "./titles/cardModel";
import "./titles/lots";
import "./titles/sizing";
import "./titles/swipeRows";
import "./titles/cardTouches";
import "./titles/titleCaches";
import "./titles/openTitle";
import "./titles/marks";
import "./titles/ratingText";
import "./titles/ratingBar";
import "./titles/ratingZoom";
import "./titles/ratingActions";
import "./titles/ratingDialogs";
import "./titles/episodeMarks";
import "./titles/episodeProgress";
import "./titles/pendingEpisodes";
import "./titles/titleSheet";
import "./titles/offers";
import "./titles/floatTabGroups";
import "./titles/bubble";
import "./filters/values";
import "./filters/ranges";
import "./messaging/openChat";
import "./stats/graphTouch";
import "./app/storeDiagnostics";
import "./ui/tabs";
import "./ui/tabSwipe";
import "./ui/ranges";
import "./ui/sortItems";
import "./ui/sortList";
import "./ui/switches";
import "./ui/checks";
import "./ui/controlKeys";
import "./ui/defaultValues";
import "./ui/longText";
import "./shell/rightMenu";
import "./shell/sideGestures";
import "./shell/touchScroll";
import "./shell/pullToReload";
import "./shell/infiniteScroll";
import "./shell/beingOnScreen";
import "./shell/push";
import "./shell/notificationRouting";
import "./shell/links";
import "./shell/shortcuts";
import "./shell/shortcutIcons";
import "./shell/prompts";
import "./shell/ads";
import "./shell/banner";
import "./shell/interstitial";
import "./shell/adSettings";
import "./shell/adSlots";
import "./app/trailers";
import "./ui/actionSheet";
import "./ui/dropdownMenu";
import "./ui/floatingMenu";
import "./ui/selectMenu";
import "./shell/bottomNavigation";
import "./shell/bottomNavigationSettings";
import "./shell/nightModeSettings";
import "./community/captureFrame";
import "./plainPages";
import { html } from "./app/markup";
import { mirvela } from "./app/mirvela";
import { registerTemplates } from "./app/templates";
import { filters } from "./filters/filters";
import { chatJs } from "./messaging/chatJs";
import { drawLeftMenu } from "./shell/leftMenu";
import { graph } from "./stats/graph";
import { fichasJs } from "./titles/fichasJs";

registerTemplates(import.meta.glob("./**/*.hbs", { eager: true }));

/** Makes every font load before a screen needs it. */
const fontSamples = html`a<span style="font-weight: 500">a</span><b>a</b><i>a</i><i class="materialIcon">search</i
  ><i class="materialIcon filled">search</i><i class="extrasIcon">ads</i>`;

export function startEngines(): void {
  drawLeftMenu();
  document.querySelector(".preloadFonts")!.innerHTML = fontSamples;
  fichasJs.start();
  chatJs.start();
  graph.start();
  filters.start();
  mirvela.pushNotificationDebugActive = Boolean(Number(mirvela.getData("pushNotificationDebugActive", 0)));
}
