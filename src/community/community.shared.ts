/** The ways into the member picker, the preview and the toolbar, which any screen may take. */
import { mirvela } from "../app/mirvela";
import type { ParametersOf } from "../app/pages/screens";
import { comesWith } from "../app/start/comesWith";
import { actions } from "../ui/actions";

const members = {
  /** The picker goes back to the calling page, and then calls the operation `onclick` with the member's record. */
  loadSearchUser(options: ParametersOf<"search_user">): void {
    mirvela.loadPage("search_user", "search_user", options);
  },

  /** Shows how the service renders the text of a field, or of the one that a selector finds. */
  previewTextarea(target: HTMLTextAreaElement | string, historyKey = "preview_markdown"): void {
    const field = typeof target === "string" ? document.querySelector<HTMLTextAreaElement>(target) : target;
    field?.blur();
    mirvela.loadPage("preview_markdown", historyKey, { text: field?.value ?? "" });
  },
};

type Own = typeof members;
declare module "../ui/actions" {
  interface Actions extends Own {}
}
Object.assign(actions, members);

comesWith(actions, ["editButtons", "sendComment", "giveUpComment"], () => import("./composer/composer"));
