/** The first script: all that the first screen needs. `screens.ts` follows as soon as it stands. */
import "./ui/styles/styles.css";
import "./ui/overlays/dialog";
import "./ui/fields/inputAlign";
import "./ui/fields/inputs";
import "./ui/touch/longTouch";
import "./ui/overlays/openOverlays";
import "./ui/overlays/snackbar";
import "./ui/start";
import "./ui/fields/textareas";
import "./ui/touch/touchEffect";
import "./app/reports/analytics";
import "./app/api/api";
import "./app/reports/debug";
import "./app/actions/dispatch";
import "./app/frame/frame";
import "./app/pages/history";
import "./app/media/images";
import "./app/start/lifecycle";
import "./app/store/localStore";
import "./app/media/openUrl";
import "./app/pages/loadPage";
import "./app/frame/replaceContent";
import "./app/reports/reports";
import "./app/start/secondScript";
import "./app/start/session";
import "./app/api/sources";
import "./app/start/start";
import "./app/templates/templates";
import "./app/values/utilities";
import "./shell/device/haptics";
import "./shell/device/keyboard";
import "./shell/scrolling/loadingBar";
import "./shell/device/safeArea";
import "./shell/sideMenus/scrims";
import "./shell/scrolling/scroll";
import "./shell/device/systemBars";
import "./shell/themes/themes";
import "./community/people";
import "./account/signIn/login";
import { addToScope } from "./app/actions/scope";
import { parse } from "./app/media/parse";
import { mirvela } from "./app/mirvela";
import { app } from "./app/start/bootstrap";
import { comesLater } from "./app/start/secondScript";
import { registerComponents } from "./app/templates/templates";
import { filters } from "./filters/filters";
import { chatJs } from "./messaging/chatJs";
import { ws } from "./messaging/ws";
import { graph } from "./stats/graph";
import { fichasJs } from "./titles/fichasJs";
import { floatTab } from "./titles/floatingTabs/floatTab";
import { actions } from "./ui/actions";

// `eager` puts the matched templates into this script, so they are registered before anything
// below runs. Of the templates in `ui`, only the three named ones are taken, and only from folders
// directly below it.
registerComponents(import.meta.glob(["./app/**/*.hbs", "./ui/*/{dialog,snackbar,input_field}.hbs"], { eager: true }));

/**
 * The keys are the names by which action strings reach these objects, as in "filters.setValue".
 * Renaming one breaks strings that are put together by hand, such as that of `applyWith`, without
 * a type error.
 */
const engines = { actions, parse, fichasJs, filters, ws, chatJs, graph, floatTab, app, mirvela };
addToScope(engines);
type Engines = typeof engines;
declare module "./app/actions/scope" {
  // Merges the engines into the type of the scope, so that the type checker knows the same names
  // that `addToScope` adds at run time. An interface can extend only a named type, hence the
  // alias.
  interface Scope extends Engines {}
}

// Whoever reads the heights before the banner and the navigation exist gets 0 instead of
// undefined.
Object.assign(mirvela, { bannerHeight: 0, bottomNavigationData: {}, bottomNavigationHeight: () => 0 });
// Until their own scripts have come, there is no toolbar to hide and no comment to fold.
Object.assign(actions, { hideEditButtons() {}, hideLongComments() {} });
// `returnToTitles` calls this one when the window has changed its size.
comesLater(actions, ["tabPosition"]);
// Methods of `mirvela` that are announced by name before the start below. Some are called from
// pages, such as `leftMenu` when a chat is removed.
comesLater(mirvela, [
  "leftMenu",
  "leftMenuWidth",
  "rightMenu",
  "rightMenuWidth",
  "calcShowBottomNavigationBig",
  "updateBottomNavigation",
  "showBottomNavigation",
  "hideBottomNavigation",
  "markBottomNavigation",
  "leftMenuTouchEnd",
  "infiniteScroll",
  "beingOnScreenCheck",
  "removeTrailersIframe",
  "pauseTrailersVideos",
  "userTokenFCM",
  "deleteSessionTokenFCM",
  "startNotifications",
  "generateShortcuts",
  "ratingApp",
  "checkVodAppleMessage",
  "loadBanner",
  "bannerSize",
  "loadWebViewBanner",
  "changeWebViewUrl",
  "setDefaultWebViewUrlAfterWhile",
]);

// The start comes last, once components, scope and the methods announced above are in place.
mirvela.first();
mirvela.setWindowSize();
// Measures a second time half a second later, whether or not `initialize` has finished by then.
// The arrow function keeps `mirvela` as `this`.
setTimeout(() => mirvela.setWindowSize(), 500);
void app.initialize();
