/** The `dot` ends the class that colours it: `serieStatus--emission`. */
export interface Status {
  label: string;
  dot: string;
}

/** The states of a series by the service's word for them, in the order in which the user is offered them. */
export const serieStatuses: (Status & { key: string; code: number; hasEnded?: true })[] = [
  { key: "emission", code: 1, label: "En emisión", dot: "emission" },
  { key: "season break", code: 7, label: "Parón de la temporada", dot: "break" },
  { key: "waiting for new season", code: 2, label: "A la espera de nueva temporada", dot: "season" },
  { key: "waiting for renewal", code: 6, label: "A la espera de renovación", dot: "renewal" },
  { key: "waiting for premiere", code: 5, label: "A la espera de estreno", dot: "premiere" },
  { key: "finalized", code: 3, label: "Finalizada", dot: "finalized", hasEnded: true },
  { key: "canceled", code: 4, label: "Cancelada", dot: "canceled", hasEnded: true },
];

export const serieEndings = [
  { key: "", code: 0, label: "Sin especificar" },
  { key: "open", code: 1, label: "Final abierto" },
  { key: "closed", code: 2, label: "Final cerrado" },
];

const productionStatuses: (Status & { key: string })[] = [
  { key: "rumored", label: "Se rumorea", dot: "break" },
  { key: "planned", label: "Programada", dot: "season" },
  { key: "in production", label: "En producción", dot: "renewal" },
  { key: "post production", label: "Posproducción", dot: "emission" },
  { key: "pending release", label: "A la espera de estreno", dot: "premiere" },
  { key: "released", label: "Estrenada", dot: "finalized" },
  { key: "canceled", label: "Cancelada", dot: "canceled" },
  { key: "returning series", label: "Volverá a emitirse", dot: "emission" },
  { key: "pilot", label: "Piloto", dot: "break" },
  { key: "ended", label: "Finalizada", dot: "finalized" },
];

/** A series whose state the app doesn't know still has an item, so that the user can tell it. */
const unknown: Status = { label: "Sin especificar", dot: "canceled" };

/** What a title's line of facts says of its state; nothing for a film without a known one. */
export function statusOf({
  isSerie,
  status,
  endStatus,
}: {
  isSerie?: boolean;
  status?: string;
  endStatus?: string;
}): Status | undefined {
  if (!isSerie) return productionStatuses.find(({ key }) => key === status);
  const { label, dot } = serieStatuses.find(({ key }) => key === status) ?? unknown;
  const ending = serieEndings.find(({ key }) => key && key === endStatus);
  return { dot, label: ending ? `${label} • ${ending.label}` : label };
}
