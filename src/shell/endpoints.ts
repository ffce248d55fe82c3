export interface AppleVod {
  /** Links to paid films may open on iOS. */
  active: boolean;
  /** Decide again even though the app decided a short while ago. */
  forceDisableLocal: boolean;
}

declare module "../app/api/endpoints" {
  interface Endpoints {
    fcm_token: Put<
      "v1",
      { payloadVersion: number; token: string; platform: number; uuid: string; supportedChannelsVersion: number }
    >;
    delete_fcm_token: Put<"v1", { token: string }>;
    apple_vod: Get<"v1", None, AppleVod>;
  }
}
