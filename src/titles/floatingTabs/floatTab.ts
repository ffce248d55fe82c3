import type { Bubble } from "./bubble";

/** The floating bubble of title tabs. */
export interface FloatTab extends Bubble {}

/** Without the second script there is no bubble to show, hide or place. */
export const floatTab = { show() {}, hide: () => 0, resize() {} } as unknown as FloatTab;
