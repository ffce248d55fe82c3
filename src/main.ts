/** The first script: all that the first screen needs. `screens.ts` follows as soon as it stands. */
import "./ui/styles.css";
import "./ui/dialog";
import "./ui/inputAlign";
import "./ui/inputs";
import "./ui/longTouch";
import "./ui/openOverlays";
import "./ui/snackbar";
import "./ui/start";
import "./ui/textareas";
import "./ui/touchEffect";
import "./app/analytics";
import "./app/api";
import "./app/debug";
import "./app/dispatch";
import "./app/frame";
import "./app/history";
import "./app/images";
import "./app/lifecycle";
import "./app/localStore";
import "./app/openUrl";
import "./app/pages";
import "./app/replaceContent";
import "./app/reports";
import "./app/secondScript";
import "./app/session";
import "./app/sources";
import "./app/start";
import "./app/templates";
import "./app/utilities";
import "./shell/haptics";
import "./shell/keyboard";
import "./shell/loadingBar";
import "./shell/safeArea";
import "./shell/scrims";
import "./shell/scroll";
import "./shell/systemBars";
import "./shell/themes";
import "./community/people";
import "./account/login";
import { app } from "./app/bootstrap";
import { mirvela } from "./app/mirvela";
import { parse } from "./app/parse";
import { scope } from "./app/scope";
import { comesLater } from "./app/secondScript";
import { registerComponents } from "./app/templates";
import { filters } from "./filters/filters";
import { chatJs } from "./messaging/chatJs";
import { ws } from "./messaging/ws";
import { graph } from "./stats/graph";
import { fichasJs } from "./titles/fichasJs";
import { floatTab } from "./titles/floatTab";
import { actions } from "./ui/actions";

registerComponents(import.meta.glob(["./app/*.hbs", "./ui/{dialog,snackbar,input_field}.hbs"], { eager: true }));

Object.assign(scope, { actions, parse, fichasJs, filters, ws, chatJs, wordmap: false, graph, floatTab, app, mirvela });

Object.assign(mirvela, { bannerHeight: 0, bottomNavigationData: {}, bottomNavigationHeight: () => 0 });
comesLater(actions, ["tabPosition"]);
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

mirvela.first();
mirvela.setWindowSize();
setTimeout(() => mirvela.setWindowSize(), 500);
void app.initialize();
