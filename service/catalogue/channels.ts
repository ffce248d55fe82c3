/**
 * Lists the television channels as plain records, each with the letters and the colour that its
 * logo is made of. The ids run from 1 to 12 in the order of the table, and the colours are CSS hex
 * values with their number sign.
 */
export interface ChannelEntry {
  id: number;
  name: string;
  /** What stands on the logo. */
  letters: string;
  color: string;
}

export const channels: ChannelEntry[] = [
  { id: 1, name: "Canal Cuatro", letters: "C4", color: "#1266b0" },
  { id: 2, name: "Dos Sur", letters: "2S", color: "#c22f35" },
  { id: 3, name: "Norte Uno", letters: "N1", color: "#2f7d5b" },
  { id: 4, name: "Antena Clara", letters: "AC", color: "#e0761b" },
  { id: 5, name: "Telemeseta", letters: "TM", color: "#6b4fb0" },
  { id: 6, name: "Onda Visual", letters: "OV", color: "#12808f" },
  { id: 7, name: "La Plaza", letters: "LP", color: "#b02a6b" },
  { id: 8, name: "Cine Noche", letters: "CN", color: "#22252b" },
  { id: 9, name: "Filmoteca TV", letters: "FT", color: "#7a5230" },
  { id: 10, name: "Serie Total", letters: "ST", color: "#3c5a99" },
  { id: 11, name: "Planeta Abierto", letters: "PA", color: "#4b7f2c" },
  { id: 12, name: "Canal Peque", letters: "PQ", color: "#d4a017" },
];
