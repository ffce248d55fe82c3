/*
 * Holds the one object through which the parts of the interface call each other, and composes its
 * type from the types that those parts export. The imports are type-only and vanish at run time,
 * so a part can import `actions` without an import cycle arising from here.
 */
import type { People } from "../community/people";
import type { Checks } from "./controls/checks";
import type { DefaultValues } from "./controls/defaultValues";
import type { Ranges } from "./controls/ranges";
import type { Switches } from "./controls/switches";
import type { InputAlign } from "./fields/inputAlign";
import type { Inputs } from "./fields/inputs";
import type { LongText } from "./fields/longText";
import type { Textareas } from "./fields/textareas";
import type { DropdownMenu } from "./menus/dropdownMenu";
import type { FloatingMenu } from "./menus/floatingMenu";
import type { SelectMenu } from "./menus/selectMenu";
import type { ActionSheet } from "./overlays/actionSheet";
import type { Dialogs } from "./overlays/dialog";
import type { OpenOverlays } from "./overlays/openOverlays";
import type { Snackbar } from "./overlays/snackbar";
import type { SortItems } from "./reorder/sortItems";
import type { SortList } from "./reorder/sortList";
import type { Start } from "./start";
import type { TabSwipe } from "./tabs/tabSwipe";
import type { Tabs } from "./tabs/tabs";
import type { LongTouch } from "./touch/longTouch";
import type { TouchEffect } from "./touch/touchEffect";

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
    People {}

/**
 * Empty at first in spite of its type: a member exists only once its module has run
 * `Object.assign`, and calling it earlier fails. Importers share this reference, so members are
 * added to it.
 */
export const actions = {} as Actions;
