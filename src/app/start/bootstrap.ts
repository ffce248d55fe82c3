import { isIos, loadPlatform, platform } from "../../platform";
import { settings } from "../../settings";
import { actions } from "../../ui/actions";
import { mirvela } from "../mirvela";

/** From the loaded script to the running app: the phone answers, the store opens, and `start` takes over. */
export const app = {
  async initialize(): Promise<void> {
    await loadPlatform();
    app.onDeviceReady();
  },

  onDeviceReady(): void {
    app.receivedEvent("deviceready");
  },

  receivedEvent(_name: string): void {
    platform.statusBar?.overlay();
    mirvela.apiKey = isIos ? settings.apiKeyIos : settings.apiKey;
    mirvela.debug("startDB");
    mirvela.startDB(() => {
      mirvela.debug("startDB");
      mirvela.getAllDataNS(() => {
        mirvela.debug("getAllDataNS");
        actions.start();
        void mirvela.start();
      });
    });
  },
};
