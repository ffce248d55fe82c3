import { mirvela } from "../app/mirvela";
import type { PageScript } from "../app/types";
import plainPage from "../plainPage";

/** Only notifications whose id names their target open it; the others lead to the list. */
export default {
  ...plainPage,
  load(parameters) {
    plainPage.load(parameters);
    if (mirvela.openNotificationNotId(parameters.id, parameters.pageId)) mirvela.loadPage("notifications");
  },
} satisfies PageScript<"open_notification">;
