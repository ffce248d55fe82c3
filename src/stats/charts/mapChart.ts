/*
 * Turns the outlines of the world into a map in the caller's colours and lets it be zoomed and
 * moved. The outlines are loaded through one shared promise and kept on graph as wordmap; map
 * waits for them and returns markup at the resting scale. Once that markup is in the page,
 * mapEvents gives each new drawing its gestures, and mapZoom finds them again by that element.
 */
import { ask } from "../../app/api/ask";
import { recordOf, required, toNumber } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import type { Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import { graph } from "../graph";
import type { WorldMap } from "../records";
import { bindTouchMenu } from "./chartTouchMenu";
import { restingView, transformsOf } from "./mapGeometry";
import { MapGestures } from "./mapGestures";

registerComponents(import.meta.glob("./graph_map.hbs", { eager: true }));

/** By ISO code. */
export type MapInput = Record<string, { color?: string; text?: Markup }>;

export interface MapOptions {
  width: number;
  height: number;
  hoverColor: string;
}

const byCode = recordOf<Record<string, string>>({});
const rightMap = recordOf<WorldMap>({ width: toNumber, height: toNumber, countries: byCode, countriesNames: byCode });

/**
 * Also tells which drawings already have their listeners; an element that is thrown away takes its
 * entry along.
 */
const gestures = new WeakMap<Element, MapGestures>();
let loading: Promise<void> | undefined;

const members = {
  wordmap: false as WorldMap | false,

  /** Asks once in a run, even if that fails; only a call that never got its answer is made again. */
  loadMap(): Promise<void> {
    loading ??= requestMap().then((wasAnswered) => {
      if (!wasAnswered) loading = undefined;
    });
    return loading;
  },

  /** The markup of the world map, for a box that places its buttons. Whoever puts it there calls `mapEvents`. */
  async map(input: MapInput, options: MapOptions): Promise<{ svg: Markup }> {
    // This settles after a failure too; wordmap may then still be false, and the map is made
    // without countries.
    await graph.loadMap();
    const { wordmap } = graph;
    const countries = Object.entries(wordmap ? wordmap.countries : {}).map(([iso, path]) => ({ path, ...input[iso] }));
    // A width of 1064 and a world 1000 wide give scale(1), since 32 px stay free on either side.
    const transforms = wordmap && transformsOf(restingView(options.width, wordmap));
    return { svg: mirvela.component("graph_map", { ...options, countries, transforms }, false) };
  },

  mapEvents(inside: ParentNode = document): void {
    for (const drawing of inside.querySelectorAll<HTMLElement>(".graphMap")) {
      if (!graph.wordmap || gestures.has(drawing)) continue;
      gestures.set(drawing, new MapGestures(drawing, restingView(Number.parseFloat(drawing.style.width), graph.wordmap)));
      bindTouchMenu([drawing]);
    }
  },

  /** Zooms the map that the button stands on. */
  mapZoom(button: Element, zoomIn = true): void {
    // Needs the button's parent to stand right after the drawing.
    gestures.get(button.parentElement!.previousElementSibling!)?.zoom(zoomIn);
  },
};

export type MapChart = typeof members;
// This copies the values, so a loaded map has to be written to graph.wordmap; the one in members
// stays false.
Object.assign(graph, members);

const requestMap = (): Promise<boolean> =>
  new Promise((resolve) => {
    ask({
      name: "wordmap",
      version: "v1",
      vars: { allowAnonymous: true },
      done({ result }) {
        const map = rightMap(required(result));
        // restingView divides by the width, so a map without one isn't kept.
        if (map.width) graph.wordmap = map;
        resolve(true);
      },
      failed: (failure) => resolve(failure !== undefined && failure.statusText !== "abort"),
    });
  });
