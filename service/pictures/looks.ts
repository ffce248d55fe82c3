import type { GenreKey } from "../catalogue/genres.ts";
import { Random } from "../catalogue/random.ts";
import type { Title } from "../catalogue/title.ts";
import type { LetterStyleName } from "./alphabet.ts";
import { type DrawnName, drawnScenes, palettes } from "./drawn.ts";
import { type Scene, type SceneName, scenes } from "./scenes.ts";

/** How a title's pictures look; poster, cover and season pictures share it. */
export interface Look {
  scene: SceneName | DrawnName;
  letters: LetterStyleName;
  /** By how many degrees all colours of a finished drawing are turned. */
  turn: number;
  mirrored: boolean;
  /** The name stands on a panel above the drawing. */
  panel: boolean;
  /** Number of the colours of a scene that is drawn here. */
  palette: number;
}

/** What suits a story of each kind. */
const suited: Record<GenreKey, [scenes: string, letters: string]> = {
  accion: ["tormentas enero linea9 tren insomnio rays stairs", "condensed wide"],
  animacion: ["colmenas gatos berta lince cinta marea thing hills", "round"],
  aventura: ["cordillera marea almagre orbita faro hielo hills rays", "condensed plain"],
  belica: ["cordillera tren almagre tormentas enero rays hills", "condensed serif"],
  cienciaFiccion: ["orbita insomnio tormentas linea9 eco rays tiles", "wide light"],
  comedia: [
    "portrait portrait couple couple thing windows amapola cinta gatos proyector berta colmenas stairs tiles",
    "round plain condensed",
  ],
  crimen: ["enero fondo linea9 insomnio noche windows portrait thing stairs", "condensed plain"],
  documental: ["hielo lince olmo colmenas cordillera tormentas proyector berta portrait tiles hills", "plain condensed"],
  drama: ["faro eco olmo marea tren cero fondo amapola portrait windows stairs thing hills couple", "serif light plain"],
  familiar: ["berta gatos cinta marea thing", "round"],
  fantasia: ["olmo lince eco noche", "serif"],
  historia: ["tren olmo cordillera", "serif"],
  misterio: ["noche faro eco linea9 thing", "light condensed"],
  musical: ["cinta gatos proyector tiles", "round serif"],
  romance: ["cero marea gatos berta couple couple couple hills amapola", "serif round"],
  suspense: ["fondo linea9 noche insomnio enero stairs thing windows portrait", "condensed light"],
  terror: ["eco noche linea9 insomnio olmo windows thing stairs", "light condensed serif"],
  western: ["almagre cordillera tren rays hills", "serif condensed"],
};

/** Letters of the titles written by hand, where their genre's usual ones don't do them justice. */
const ownLetters: Partial<Record<SceneName, LetterStyleName>> = {
  almagre: "serif",
  berta: "serif",
  cero: "condensed",
  cordillera: "plain",
  eco: "serif",
  faro: "plain",
  insomnio: "round",
  marea: "serif",
  linea9: "condensed",
};

export const isDrawn = (scene: Look["scene"]): scene is DrawnName => scene in drawnScenes;

export function lookOf({ id, name, genreKeys, scene: own }: Title): Look {
  const [sceneNames, letterNames] = suited[genreKeys[0]!].map((names) => names.split(" ")) as [
    Look["scene"][],
    LetterStyleName[],
  ];
  if (own) return { scene: own, letters: ownLetters[own] ?? letterNames[0]!, turn: 0, mirrored: false, panel: false, palette: 0 };
  const random = new Random(id * 13);
  const scene = random.pick(sceneNames);
  const { turn = 180 }: Partial<Scene> = isDrawn(scene) ? {} : scenes[scene];
  return {
    scene,
    letters: random.pick(letterNames),
    turn: Math.round(random.int(-turn, turn) / 15) * 15,
    mirrored: random.chance(0.5),
    panel: random.chance(name.length > 20 ? 0.8 : 0.35),
    palette: random.int(0, palettes.length - 1),
  };
}
