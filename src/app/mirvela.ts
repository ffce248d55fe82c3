import type { AdSlots } from "../shell/adSlots";
import type { Ads } from "../shell/ads";
import type { BottomNavigation } from "../shell/bottomNavigation";
import type { Haptics } from "../shell/haptics";
import type { InfiniteScroll } from "../shell/infiniteScroll";
import type { Keyboard } from "../shell/keyboard";
import type { LeftMenu } from "../shell/leftMenu";
import type { Links } from "../shell/links";
import type { LoadingBar } from "../shell/loadingBar";
import type { NotificationRouting } from "../shell/notificationRouting";
import type { Prompts } from "../shell/prompts";
import type { PullToReload } from "../shell/pullToReload";
import type { Push } from "../shell/push";
import type { RightMenu } from "../shell/rightMenu";
import type { SafeAreas } from "../shell/safeArea";
import type { Scrims } from "../shell/scrims";
import type { Scroll } from "../shell/scroll";
import type { Shortcuts } from "../shell/shortcuts";
import type { SideGestures } from "../shell/sideGestures";
import type { SwipeBack } from "../shell/swipeBack";
import type { SystemBars } from "../shell/systemBars";
import type { Themes } from "../shell/themes";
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
import type { Reports } from "./reports";
import type { Session } from "./session";
import type { Sources } from "./sources";
import type { Start } from "./start";
import type { Templates } from "./templates";
import type { Trailers } from "./trailers";
import type { Utilities } from "./utilities";

/** The application object: what it is made of, at a glance. Each file owns its part and adds it when it loads. */
export interface Mirvela
  extends Start,
    LocalStore,
    Api,
    Pages,
    Frame,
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
    LeftMenu,
    RightMenu,
    SideGestures,
    SwipeBack,
    LoadingBar,
    PullToReload,
    Scroll,
    InfiniteScroll,
    Push,
    NotificationRouting,
    Shortcuts,
    Links,
    Prompts,
    Ads,
    AdSlots,
    Haptics,
    Keyboard {}

export const mirvela = {} as Mirvela;
