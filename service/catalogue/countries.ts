/**
 * Holds the countries that titles can come from, together with how often each should occur and a
 * short text from which its flag is drawn. The table is built once, when the module loads, and
 * lookups by id or name search through it. Ids run from 1 to 28 without a gap, in the order of the
 * table.
 */
export interface CountryEntry {
  id: number;
  /**
   * The two capital letters of ISO 3166-1, which is why the United Kingdom is "GB".
   */
  iso: string;
  name: string;
  /** Share of the catalogue's titles. */
  weight: number;
  /** How the flag is drawn: see `pictures/logos.ts`. */
  flag: string;
}

const entry = (id: number, iso: string, name: string, weight: number, flag: string): CountryEntry => ({
  id,
  iso,
  name,
  weight,
  flag,
});

/**
 * The weights add up to 120, not 100, so Spain's 30 stands for a quarter of the titles. In a flag,
 * semicolons part the steps, each beginning with its letter or sign, and colours are hex without a
 * number sign.
 */
export const countries: CountryEntry[] = [
  entry(1, "ES", "España", 30, "h c60b1e ffc400 ffc400 c60b1e"),
  entry(2, "US", "Estados Unidos", 24, "h b22234 fff b22234 fff b22234 fff b22234; r 0 0 10 9 3c3b6e"),
  entry(3, "GB", "Reino Unido", 9, "h 012169; x fff 3.4; x c8102e 1.4; + fff 5; + c8102e 3"),
  entry(4, "FR", "Francia", 7, "v 0055a4 fff ef4135"),
  entry(5, "AR", "Argentina", 5, "h 74acdf fff 74acdf; o 12 8 1.7 f6b40e"),
  entry(6, "MX", "México", 4, "v 006847 fff ce1126; o 12 8 1.9 9b6b3a"),
  entry(7, "IT", "Italia", 4, "v 009246 fff ce2b37"),
  entry(8, "DE", "Alemania", 3, "h 000 d00 ffce00"),
  entry(9, "JP", "Japón", 4, "h fff; o 12 8 4.6 bc002d"),
  entry(10, "KR", "Corea del Sur", 4, "h fff; o 12 8 4 0047a0; u 12 8 4 cd2e3a"),
  entry(11, "DK", "Dinamarca", 2, "h c8102e; n fff 3"),
  entry(12, "SE", "Suecia", 2, "h 006aa7; n fecc00 3"),
  entry(13, "NO", "Noruega", 1, "h ba0c2f; n fff 4; n 00205b 2"),
  entry(14, "PT", "Portugal", 2, "v 046a38 046a38 da291c da291c da291c; o 9.6 8 2.6 ffe900"),
  entry(15, "BR", "Brasil", 2, "h 009739; d ffdf00; o 12 8 3.2 012169"),
  entry(16, "CL", "Chile", 2, "h fff d52b1e; r 0 0 8 8 0039a6; o 4 4 1.6 fff"),
  entry(17, "CO", "Colombia", 2, "h fcd116 fcd116 003893 ce1126"),
  entry(18, "PE", "Perú", 1, "v d91023 fff d91023"),
  entry(19, "UY", "Uruguay", 1, "h fff 0038a8 fff 0038a8 fff 0038a8 fff; r 0 0 9 9 fff; o 4.5 4.5 2.4 fcd116"),
  entry(20, "IE", "Irlanda", 1, "v 169b62 fff ff883e"),
  entry(21, "BE", "Bélgica", 1, "v 000 fae042 ed2939"),
  entry(22, "NL", "Países Bajos", 1, "h ae1c28 fff 21468b"),
  entry(23, "PL", "Polonia", 1, "h fff dc143c"),
  entry(24, "AT", "Austria", 1, "h ed2939 fff ed2939"),
  entry(25, "IN", "India", 2, "h ff9933 fff 138808; o 12 8 1.9 000080"),
  entry(26, "CA", "Canadá", 2, "v d80621 fff fff d80621; o 12 8 2.8 d80621"),
  entry(27, "RO", "Rumanía", 1, "v 002b7f fcd116 ce1126"),
  entry(28, "FI", "Finlandia", 1, "h fff; n 002f6c 4"),
];

/**
 * The exclamation mark only quiets the compiler: an id outside the table gives undefined, and the
 * caller fails when it reads a field.
 */
export const countryWithId = (id: number): CountryEntry => countries.find((country) => country.id === id)!;

/**
 * Found by its exact name while the module loads, so it must stand below the table, and renaming
 * that entry would make the import itself throw. The result is 1.
 */
export const SPAIN = countries.find(({ name }) => name === "España")!.id;
