/** The second script: what all other screens share, and the frames of those whose own scripts come when they are opened. */
import "./titles/cards/cardModel";
import "./titles/grid/lots";
import "./titles/grid/sizing";
import "./titles/rows/swipeRows";
import "./titles/cards/cardTouches";
import "./titles/titleCaches";
import "./titles/sheet/openTitle";
import "./titles/marks/marks";
import "./titles/rating/ratingText";
import "./titles/rating/ratingBar";
import "./titles/rating/ratingZoom";
import "./titles/rating/ratingActions";
import "./titles/rating/ratingDialogs";
import "./titles/marks/episodeMarks";
import "./titles/marks/episodeProgress";
import "./titles/marks/pendingEpisodes";
import "./titles/sheet/titleSheet";
import "./titles/sheet/offers";
import "./titles/floatingTabs/floatTabGroups";
import "./messaging/live/openChat";
import "./messaging/live/presence";
import "./messaging/live/unread";
import "./messaging/live/chatEvents";
import "./ui/tabs/tabs";
import "./ui/tabs/tabSwipe";
import "./ui/controls/switches";
import "./ui/controls/checks";
import "./ui/controls/controlKeys";
import "./ui/fields/longText";
import "./shell/sideMenus/rightMenu";
import "./shell/sideMenus/sideGestures";
import "./shell/scrolling/touchScroll";
import "./shell/scrolling/mouseScroll";
import "./shell/scrolling/pullToReload";
import "./shell/scrolling/infiniteScroll";
import "./shell/scrolling/beingOnScreen";
import "./shell/entry/push";
import "./shell/entry/notificationRouting";
import "./shell/entry/links";
import "./shell/entry/shortcuts";
import "./shell/device/prompts";
import "./shell/ads/ads";
import "./shell/ads/banner";
import "./shell/ads/interstitial";
import "./shell/ads/adSlots";
import "./app/media/trailers";
import "./ui/overlays/actionSheet";
import "./ui/menus/dropdownMenu";
import "./ui/menus/floatingMenu";
import "./ui/menus/selectMenu";
import "./shell/bottomBar/bottomNavigation";
import "./shell/bottomBar/nearPages";
import "./shell/themes/nightModeSettings";
import "./subsystems";
import { mirvela } from "./app/mirvela";
import { whenIdle } from "./app/start/whenIdle";
import { registerComponents } from "./app/templates/templates";
import { chatJs } from "./messaging/chatJs";
import { drawLeftMenu } from "./shell/sideMenus/leftMenu";
import { fichasJs } from "./titles/fichasJs";
import { followLostImages } from "./ui/content/lostImages";

// Other screens' own components come with their scripts.
registerComponents(
  import.meta.glob(["./{ui,shell,titles}/**/*.hbs", "!./**/*.page.hbs", "!./titles/floatingTabs/*", "!./ui/controls/range*"], {
    eager: true,
  }),
);

/**
 * Call it only once this module has loaded. The imports above run for their effects, such as the
 * ad modules copying their methods to `mirvela`, and the components are registered while the
 * module loads, so both are in place by then. The steps run in the order written and none is
 * awaited; one that throws keeps the later ones from running.
 */
export function startEngines(): void {
  // Drawn ahead of the calls that deal with the menus' widths and events; keep it first.
  drawLeftMenu();
  mirvela.leftMenuWidth();
  mirvela.rightMenuWidth();
  mirvela.leftRightMenuEvents();
  mirvela.linearReloadingEvents();
  mirvela.generateShortcutsEvents();
  mirvela.universalLinks();
  // The other fonts have been asked for at the start. One that is lost on the way is no error of the app's.
  void whenIdle().then(() => document.fonts.load('italic 1em "Roboto Variable"').catch(() => {}));
  // The font request above waits for an idle moment, so this and the following steps go on without
  // it.
  followLostImages();
  // The title and chat engines both get their start call before the push events are set up at the
  // end.
  fichasJs.start();
  chatJs.start();
  // The inner `Number` matters if the setting is stored as text: "0" would count as true by
  // itself, but becomes 0 and then false. With nothing stored, the default 0 also gives false. The
  // flag is set before the push events below, so their setup can already read it.
  mirvela.pushNotificationDebugActive = Boolean(Number(mirvela.getData("pushNotificationDebugActive", 0)));
  mirvela.pushNotificationsEvents();
}
