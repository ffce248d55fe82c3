import type { Bubble } from "./bubble";
import type { Preview } from "./preview";

/** The floating bubble of title tabs. */
export interface FloatTab extends Bubble, Preview {}

/** Its script comes with the first tab. Until then there is nothing to show, hide or place. */
export const floatTab = { show() {}, hide: () => 0, resize() {} } as unknown as FloatTab;
