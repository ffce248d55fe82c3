import type { AdSettings } from "../shell/adSettings";
import type { AdSlots } from "../shell/adSlots";
import type { Ads } from "../shell/ads";
import type { Banner } from "../shell/banner";
import type { BeingOnScreen } from "../shell/beingOnScreen";
import type { BottomNavigation } from "../shell/bottomNavigation";
import type { Haptics } from "../shell/haptics";
import type { InfiniteScroll } from "../shell/infiniteScroll";
import type { Interstitial } from "../shell/interstitial";
import type { Keyboard } from "../shell/keyboard";
import type { LeftMenu } from "../shell/leftMenu";
import type { Links } from "../shell/links";
import type { LoadingBar } from "../shell/loadingBar";
import type { NightModeSettings } from "../shell/nightModeSettings";
import type { NotificationRouting } from "../shell/notificationRouting";
import type { Prompts } from "../shell/prompts";
import type { PullToReload } from "../shell/pullToReload";
import type { Push } from "../shell/push";
import type { RightMenu } from "../shell/rightMenu";
import type { SafeAreas } from "../shell/safeArea";
import type { Scrims } from "../shell/scrims";
import type { Scroll } from "../shell/scroll";
import type { ShortcutIcons } from "../shell/shortcutIcons";
import type { Shortcuts } from "../shell/shortcuts";
import type { SideGestures } from "../shell/sideGestures";
import type { SystemBars } from "../shell/systemBars";
import type { Themes } from "../shell/themes";
import type { TouchScroll } from "../shell/touchScroll";
import type { Analytics } from "./analytics";
import type { Api } from "./api";
import type { Debug } from "./debug";
import type { Dispatch } from "./dispatch";
import type { Frame } from "./frame";
import type { History } from "./history";
import type { Images } from "./images";
import type { Lifecycle } from "./lifecycle";
import type { LocalStore } from "./localStore";
import type { OpenUrl } from "./openUrl";
import type { Pages } from "./pages";
import type { ReplaceContent } from "./replaceContent";
import type { Reports } from "./reports";
import type { SecondScript } from "./secondScript";
import type { Session } from "./session";
import type { Sources } from "./sources";
import type { Start } from "./start";
import type { StoreDiagnostics } from "./storeDiagnostics";
import type { Templates } from "./templates";
import type { Trailers } from "./trailers";
import type { Utilities } from "./utilities";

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
    AdSettings,
    AdSlots,
    Haptics,
    Keyboard {}

export const mirvela = {} as Mirvela;
