import { AppReview } from "@capawesome/capacitor-app-review";
import type { Platform } from "../platform";
import { tell } from "./tell";

export const review: Platform["review"] = {
  isAvailable: () => true,
  // No store tells whether it has really asked; it counts as shown, or the app would ask at every start.
  request: (report) => tell(AppReview.requestReview().then(() => report("shown"))),
};
