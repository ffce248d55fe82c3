import type { TvChannel, VodSite, YearRange } from "../../filters/records";
import { mirvela } from "../mirvela";
import { askTogether, type Part } from "./ask";
import { ifGiven, isRecord, recordOf, toFlag, toNumber } from "./door";
import type { ResultOf, VersionOf } from "./endpoints";
import { isKept } from "./keptCalls";

/** The catalogues, by their endpoints. */
export type SourceName = "vod_sites" | "genres" | "countries" | "year_range" | "channels";

const day = 86_400;
const catalogues: { [Name in SourceName]: { version: VersionOf<Name>; lifetime: number } } = {
  vod_sites: { version: "v1", lifetime: day },
  genres: { version: "v1", lifetime: day },
  countries: { version: "v1.1", lifetime: day },
  year_range: { version: "v1", lifetime: 7 * day },
  channels: { version: "v1", lifetime: day },
};

/** A catalogue as its type promises it; null when it has another shape. */
function rightCatalogue(name: SourceName, value: unknown): unknown {
  if (name === "year_range") {
    const years = rightYears(value);
    return years.min > 0 && years.max >= years.min ? years : null;
  }
  const isNamed = (entry: unknown) => isRecord(entry) && "id" in entry && typeof (entry as { name?: unknown }).name === "string";
  if (!Array.isArray(value) || !value.every(isNamed)) return null;
  return value.map(name === "vod_sites" ? rightSite : name === "channels" ? rightChannel : rightEntry);
}

const rightYears = recordOf<YearRange>({ min: toNumber, max: toNumber });
const rightEntry = recordOf<{ id: number }>({ id: toNumber });
const rightChannel = recordOf<TvChannel>({ id: toNumber, userChannel: toFlag });
const rightSite = recordOf<VodSite>({
  id: toNumber,
  aboutToExpire: ifGiven(toFlag),
  user: recordOf<VodSite["user"]>({ hide: toFlag, notifications: ifGiven(toFlag) }),
});

/** Whether a catalogue stored at `storedAt` (0: never, or marked so) is to be asked for again; times in seconds. */
export function isStale(name: SourceName, storedAt: number, now: number): boolean {
  return now - storedAt > catalogues[name].lifetime;
}

/** The service's catalogues that many screens need: read at once from the store, refreshed when they have grown old. */
const members = {
  apiSources: {} as Partial<Record<SourceName, unknown>>,
  /** Catalogues that are being asked for. */
  getApiSourcesCurrent: {} as Partial<Record<SourceName, boolean>>,

  /**
   * Refreshes those that are stale; the callback runs after the answer, with those that have come, and not when nothing had to
   * be asked for. Whoever can't do without them gives `failed`, which runs in its place unless every one of them has come.
   * `fillsForm` is as in a call's variables.
   */
  getApiSources(
    names: SourceName[],
    callback: ((come: SourceName[]) => void) | false = false,
    force = false,
    failed?: () => void,
    fillsForm = false,
  ): void {
    const isDue = (name: SourceName) => isStale(name, storedAt(name), mirvela.time()) || !mirvela.getSource(name);
    const wanted = names.filter((name) => force || (!mirvela.getApiSourcesCurrent[name] && isDue(name)));
    if (wanted.length === 0) return;
    const marks = mirvela.getApiSourcesCurrent;
    const end = () => {
      for (const name of wanted) marks[name] = false;
    };
    for (const name of wanted) marks[name] = true;
    const before = wanted.map(mirvela.getSource);
    askTogether({
      parts: wanted.map(partFor),
      vars: { allowAnonymous: true, brings: wanted, fillsForm },
      done() {
        end();
        const come = wanted.filter((name, i) => mirvela.getSource(name) !== before[i]);
        if (failed && come.length < wanted.length) failed();
        else if (callback) callback(come);
      },
      failed() {
        end();
        failed?.();
      },
    });
  },

  /** Null until it has been fetched once. */
  getSource<Name extends SourceName>(name: Name): ResultOf<Name> | null {
    mirvela.apiSources[name] ??= rightCatalogue(name, mirvela.getData(sourceKey(name)));
    return mirvela.apiSources[name] as ResultOf<Name> | null;
  },

  /** What has the wrong shape is not kept: the older catalogue stays, and stays stale. */
  setApiSources(name: SourceName, answered: unknown): void {
    const value = rightCatalogue(name, answered);
    if (!value) return;
    mirvela.setData(timeKey(name), mirvela.time());
    mirvela.setData(sourceKey(name), value);
    mirvela.apiSources[name] = value;
  },

  /** Makes all catalogues stale, since some carry the user's own choices; they stay readable until they are replaced. */
  restartApiSources(): void {
    mirvela.getApiSourcesCurrent = {};
    for (const name of Object.keys(catalogues) as SourceName[]) mirvela.setData(timeKey(name), 0);
  },
};

export type Sources = typeof members;
Object.assign(mirvela, members);

function partFor(page: SourceName): Part {
  // What the user has chosen in it stays until the service knows of that, also after a new start.
  const own = () => isKept(({ vars }) => Boolean(vars.changes?.includes(page))) && mirvela.getSource(page);
  const done = ({ result }: { result: unknown }) => mirvela.setApiSources(page, own() || result);
  return { page, version: catalogues[page].version, done } as Part;
}

const sourceKey = (name: SourceName): string => `source--${name}`;
const timeKey = (name: SourceName): string => `${sourceKey(name)}--time`;
const storedAt = (name: SourceName): number => Number(mirvela.getData(timeKey(name), 0)) || 0;
