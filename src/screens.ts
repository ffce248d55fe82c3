/** The second script: what all other screens share, and the frames of those whose own scripts come when they are opened. */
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
import "./shell/adSlots";
import "./app/trailers";
import "./ui/actionSheet";
import "./ui/dropdownMenu";
import "./ui/floatingMenu";
import "./ui/selectMenu";
import "./shell/bottomNavigation";
import "./shell/pages";
import "./shell/nightModeSettings";
import "./community/captureFrame";
import "./detail/shareTitle";
import "./discovery/pages";
import "./plainPages";
import { mirvela } from "./app/mirvela";
import { registerComponents } from "./app/templates";
import { chatJs } from "./messaging/chatJs";
import { drawLeftMenu } from "./shell/leftMenu";
import { graph } from "./stats/graph";
import { fichasJs } from "./titles/fichasJs";
import { followLostImages } from "./ui/lostImages";

// Other screens' own components come with their scripts.
registerComponents(import.meta.glob(["./{ui,shell,titles}/*.hbs", "!./**/*.page.hbs"], { eager: true }));

/** Every font that a screen may need at once; the first screen has asked for the upright letters. */
const fonts = ['italic 1em "Roboto Variable"', "1em Icons", '1em "Icons filled"', '1em "Icons extras"'];

export function startEngines(): void {
  drawLeftMenu();
  mirvela.leftMenuWidth();
  mirvela.rightMenuWidth();
  mirvela.leftRightMenuEvents();
  mirvela.linearReloadingEvents();
  mirvela.generateShortcutsEvents();
  mirvela.universalLinks();
  // One that is lost on the way is no error of the app's: the browser shows another font.
  for (const font of fonts) document.fonts.load(font).catch(() => {});
  followLostImages();
  fichasJs.start();
  chatJs.start();
  graph.start();
  mirvela.pushNotificationDebugActive = Boolean(Number(mirvela.getData("pushNotificationDebugActive", 0)));
}
