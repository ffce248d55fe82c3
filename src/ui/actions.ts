import type { CaptureFrame } from "../community/captureFrame";
import type { People } from "../community/people";
import type { ActionSheet } from "./actionSheet";
import type { Checks } from "./checks";
import type { DefaultValues } from "./defaultValues";
import type { Dialogs } from "./dialog";
import type { DropdownMenu } from "./dropdownMenu";
import type { FloatingMenu } from "./floatingMenu";
import type { InputAlign } from "./inputAlign";
import type { Inputs } from "./inputs";
import type { LongText } from "./longText";
import type { LongTouch } from "./longTouch";
import type { OpenOverlays } from "./openOverlays";
import type { Ranges } from "./ranges";
import type { SelectMenu } from "./selectMenu";
import type { Snackbar } from "./snackbar";
import type { SortItems } from "./sortItems";
import type { SortList } from "./sortList";
import type { Start } from "./start";
import type { Switches } from "./switches";
import type { TabSwipe } from "./tabSwipe";
import type { Tabs } from "./tabs";
import type { Textareas } from "./textareas";
import type { TouchEffect } from "./touchEffect";

/** The UI kit, with the caches of people that several screens share. Each file owns its part and adds it when it loads. */
export interface Actions
  extends Start,
    Inputs,
    InputAlign,
    Textareas,
    Tabs,
    TabSwipe,
    TouchEffect,
    Switches,
    Ranges,
    Checks,
    DefaultValues,
    LongText,
    LongTouch,
    Snackbar,
    Dialogs,
    OpenOverlays,
    DropdownMenu,
    SelectMenu,
    FloatingMenu,
    ActionSheet,
    SortList,
    SortItems,
    People,
    CaptureFrame {}

export const actions = {} as Actions;
