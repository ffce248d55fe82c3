import { mirvela } from "../../app/mirvela";
import { fetchAhead } from "../../app/pages/laterPage";
import { storedBottomNavigation } from "./bottomNavigation";
import { chosenDestinations } from "./destinations";

/** Past the login, the title screen and the pages of the bottom bar are always one tap away. */
mirvela.onLoadPage.nearPages = () => {
  if (!mirvela.user && !mirvela.withoutAccount) return;
  const { on, saved } = storedBottomNavigation();
  const inBar = chosenDestinations(saved).filter((item) => on && item.active && !(item.requiresAccount && mirvela.isAnonymous()));
  void fetchAhead(["ficha", ...inBar.map(({ key }) => key)]);
};
