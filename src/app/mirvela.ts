/*
 * Creates the one object through which the parts of the app call each other, and puts its type
 * together from theirs. A part keeps its functions and state in a `members` object, exports
 * `typeof members` for the interface here, and copies the members onto `mirvela` with
 * `Object.assign` when its module runs. The imports here are types only and vanish at run time, so
 * this module loads none of the parts, and they can import it without a cycle. A new part has to
 * be added to the `extends` list before others can use its members through `mirvela` in typed
 * code.
 */
import type { AdSlots } from "../shell/ads/adSlots";
import type { Ads } from "../shell/ads/ads";
import type { AdType } from "../shell/ads/adType.shared";
import type { Banner } from "../shell/ads/banner";
import type { Interstitial } from "../shell/ads/interstitial";
import type { BottomNavigation } from "../shell/bottomBar/bottomNavigation";
import type { Haptics } from "../shell/device/haptics";
import type { Keyboard } from "../shell/device/keyboard";
import type { Prompts } from "../shell/device/prompts";
import type { SafeAreas } from "../shell/device/safeArea";
import type { SystemBars } from "../shell/device/systemBars";
import type { Links } from "../shell/entry/links";
import type { NotificationRouting } from "../shell/entry/notificationRouting";
import type { Push } from "../shell/entry/push";
import type { ShortcutIcons } from "../shell/entry/shortcutIcons";
import type { Shortcuts } from "../shell/entry/shortcuts";
import type { BeingOnScreen } from "../shell/scrolling/beingOnScreen";
import type { InfiniteScroll } from "../shell/scrolling/infiniteScroll";
import type { LoadingBar } from "../shell/scrolling/loadingBar";
import type { PullToReload } from "../shell/scrolling/pullToReload";
import type { Scroll } from "../shell/scrolling/scroll";
import type { TouchScroll } from "../shell/scrolling/touchScroll";
import type { LeftMenu } from "../shell/sideMenus/leftMenu";
import type { RightMenu } from "../shell/sideMenus/rightMenu";
import type { Scrims } from "../shell/sideMenus/scrims";
import type { SideGestures } from "../shell/sideMenus/sideGestures";
import type { NightModeSettings } from "../shell/themes/nightModeSettings";
import type { Themes } from "../shell/themes/themes";
import type { Dispatch } from "./actions/dispatch";
import type { Api } from "./api/api";
import type { Sources } from "./api/sources";
import type { Frame } from "./frame/frame";
import type { ReplaceContent } from "./frame/replaceContent";
import type { Images } from "./media/images";
import type { OpenUrl } from "./media/openUrl";
import type { Trailers } from "./media/trailers";
import type { History } from "./pages/history";
import type { Pages } from "./pages/loadPage";
import type { Analytics } from "./reports/analytics";
import type { Debug } from "./reports/debug";
import type { Reports } from "./reports/reports";
import type { Lifecycle } from "./start/lifecycle";
import type { SecondScript } from "./start/secondScript";
import type { Session } from "./start/session";
import type { Start } from "./start/start";
import type { LocalStore } from "./store/localStore";
import type { StoreDiagnostics } from "./store/storeDiagnostics";
import type { Templates } from "./templates/templates";
import type { Utilities } from "./values/utilities";

/** The application object: what it is made of, at a glance. Each file owns its part and adds it when it loads. */
export interface Mirvela
  extends Start,
    SecondScript,
    LocalStore,
    StoreDiagnostics,
    Api,
    Pages,
    Frame,
    ReplaceContent,
    History,
    Templates,
    Session,
    Sources,
    Reports,
    Dispatch,
    Utilities,
    Images,
    OpenUrl,
    Trailers,
    Debug,
    Analytics,
    Lifecycle,
    SafeAreas,
    SystemBars,
    Scrims,
    BottomNavigation,
    Themes,
    NightModeSettings,
    LeftMenu,
    RightMenu,
    SideGestures,
    TouchScroll,
    LoadingBar,
    PullToReload,
    Scroll,
    InfiniteScroll,
    BeingOnScreen,
    Push,
    NotificationRouting,
    Shortcuts,
    ShortcutIcons,
    Links,
    Prompts,
    Ads,
    Banner,
    Interstitial,
    AdType,
    AdSlots,
    Haptics,
    Keyboard {}

/**
 * Starts empty, and the cast hides that from the compiler: a member exists only once the module
 * that adds it has run, so calls between parts belong in functions that run later, not at the top
 * level of a module. `Object.assign` copies values, so state lives here and not in `members`:
 * after `mirvela.trailersIframesKey++` the number here is 1, while the one in `members` is still
 * 0. When two parts share a member name, the one loaded last wins.
 */
export const mirvela = {} as Mirvela;
