import { registerComponents } from "../../app/templates/templates";
import "../../ui/controls/defaultValues";
import "./chips";
import { filters } from "../filters";
import "./pickers";
import "./ranges";
import "./resets";
import "./shortcuts";
import "./sources";
import "./values";

/** The filter engine comes with the first screen that has filters. */
registerComponents(import.meta.glob("../**/*.hbs", { eager: true }));
filters.start();
