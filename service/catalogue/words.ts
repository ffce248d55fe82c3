/** The stock of words from which names, texts and people of the catalogue are made. */
const words = (text: string): string[] => text.split(",").map((word) => word.trim());

/**
 * A noun in singular and plural, without article; the gender decides which article is put before
 * it.
 */
export interface Noun {
  one: string;
  many: string;
  feminine: boolean;
}

/** Nouns that end in a consonant give their plural after a colon. */
const nounsOf = (text: string, feminine: boolean): Noun[] =>
  words(text).map((word) => {
    // "puerto" has no colon and becomes "puertos", while "jardín:jardines" brings its own plural.
    // A word that doesn't change has to be written twice, as "paraguas:paraguas", or it would get
    // another s.
    const [one = "", many = `${one}s`] = word.split(":");
    return { one, many, feminine };
  });

/**
 * Gender belongs to the list, so a noun in the wrong one gets the wrong article. Feminine nouns
 * that take "el", such as "agua", don't fit, since the article follows gender alone. Items are
 * picked by position, so adding or moving one changes existing synopses.
 */
export const nouns: Noun[] = [
  ...nounsOf(
    `faro, puerto, jardín:jardines, río, espejo, reloj:relojes, mapa, silencio, invierno, verano, viento, tren:trenes, puente,
    cuaderno, abrigo, limonero, tejado, patio, andén:andenes, molino, farol:faroles, piano, columpio, paraguas:paraguas,
    secreto, laberinto, desván:desvanes, sótano, ascensor:ascensores, retrato, balcón:balcones, naranjo, quiosco, tranvía,
    embarcadero, vestido, pozo, alambre, almanaque, domingo, eclipse, nido, telegrama, tambor:tambores, azulejo, anzuelo,
    bosque, glaciar:glaciares, archipiélago, inventario, relevo, sendero, billete, taxi, buzón:buzones, acordeón:acordeones`,
    false,
  ),
  ...nounsOf(
    `marea, sombra, orilla, ventana, llave, carta, maleta, tormenta, colmena, huella, memoria, frontera, promesa, herencia,
    mudanza, azotea, escalera, receta, ceniza, niebla, trenza, brújula, lámpara, cosecha, jaula, persiana, verbena, grieta,
    bahía, cabina, radio, lavandería, merienda, moneda, costura, salina, veleta, cantera, panadería, estación:estaciones,
    canción:canciones, habitación:habitaciones, piscina, bicicleta, gasolinera, hoguera, partitura, ballena, golondrina`,
    true,
  ),
];

/**
 * Masculine singular only: unlike the nouns, these carry no plural or gender.
 */
export const adjectives = words(
  `lento, invisible, ajeno, salvaje, dormido, breve, prestado, interior, frágil, eterno, vacío, amargo, lejano, quieto, torcido,
  imposible, caliente, sereno, mojado, provisional, ciego, doble, fugaz, mudo, dorado, inquieto`,
);

/**
 * All are above one, so a noun that follows takes its plural.
 */
export const numbers = words("Dos, Tres, Cuatro, Cinco, Siete, Nueve, Doce, Trece, Veinte, Cien, Mil");

/**
 * An article that is part of a name has a capital, which keeps contract from merging it: "a El
 * Saliente" stays as it is.
 */
export const places = words(
  `Brisa, Almagre, Vallehondo, Puerto Calma, Torrebruna, Santa Lía, Cala Sorda, Lumbrales del Mar, Sotoalto, Malpaso,
  Fuentelarga, Cabo Nieve, Barrio Lino, Peñanegra, Monteclaro, Villarruda, Río Seco, La Almendrera, Costa Ceniza,
  San Telmo Viejo, Alcorza, Tres Chopos, Valdeluna, Puente Hierro, El Saliente, Marisma Baja, Olivares Altos, Isla Cobre`,
);

/**
 * isWoman compares the text before the first space with this list, so each name must be a single
 * word. A name that also stood among the men would count as a woman's.
 */
export const women = words(
  `Inés, Berta, Julia, Elvira, Amparo, Rita, Aurora, Candela, Greta, Vera, Jimena, Lola, Nerea, Marina, Irene, Carmen, Aitana,
  Ximena, Paloma, Olvido, Casilda, Noa, Leonor, Adela, Rocío, Mireia, Valeria, Abril, Teresa, Clara`,
);

/**
 * With the women these make 60 first names. Their number also decides how people's ids map to
 * names, so adding one renames nearly everybody.
 */
export const men = words(
  `Marcos, Tomás, Nicolás, Damián, Fermín, Lucas, Eloy, Teo, Óscar, Bruno, Samir, Hugo, Iván, Abel, Gonzalo, Mateo, Ramiro,
  Julián, Aurelio, Saúl, Martín, Darío, Leandro, Kike, Pablo, Gael, Andrés, Joan, Ulises, Román`,
);

/** A noun with its article. */
export const the = ({ one, feminine }: Noun): string => `${feminine ? "la" : "el"} ${one}`;

/** "de el" and "a el" are one word each. */
export const contract = (text: string): string =>
  text.replace(/\b(de|a) el (?=\p{Ll})/gu, (_, word) => (word === "a" ? "al " : "del "));

/** Told by the first name. */
export const isWoman = (name: string): boolean => women.includes(name.split(" ")[0]!);

/**
 * 60 first names and 40 surnames make 2400 pairs, enough for 900 people without a repeat. After a
 * change the product must still be at least 900 and share no factor with 907, the step between
 * ids.
 */
export const surnames = words(
  `Luque, Barral, Valdés, Quintela, Ferrán, Salas, Roig, Otero, Soler, Lastra, Serrat, Roa, Sáez, Haddad, Iriarte, Belmonte,
  Cifuentes, Arrabal, Montoya, Oliva, Peralta, Urrutia, Casal, Noguera, Vidal, Escudero, Baeza, Miralles, Landa, Tejero,
  Zamora, Cano, Prats, Robledo, Sandoval, Tovar, Villar, Zaldívar, Galán, Marchena`,
);

/**
 * Calendar order matters here: a month number counted from 0, as Date gives it, is the index.
 */
export const months = words(
  "enero, febrero, marzo, abril, mayo, junio, julio, agosto, septiembre, octubre, noviembre, diciembre",
);

/**
 * Each brings its own "Mi" with a capital, so it can open a phrase without an article.
 */
export const relatives = words(
  "Mi suegro, Mi prima, Mi jefa, Mi vecino, Mi abuela, Mi ex, Mi cuñado, Mi casera, Mi gestor, Mi dentista, Mi padrino",
);

/**
 * Genders are mixed and not marked, and some entries have several words; only commas separate
 * them.
 */
export const trades = words(
  `cartero, astronauta, pastelera, fontanero, niñera, alcaldesa, notario, portera, profesor de vuelo, testigo, heredera, mago,
  director de orquesta, guardaespaldas, jardinero, traductora`,
);

export const codeNames = words("Tántalo, Lira, Cobalto, Égida, Umbral, Nácar, Cénit, Paralaje, Tundra, Ámbar, Boreal, Meseta");

/**
 * All are masculine, so "el" fits each of them.
 */
export const animals = words("lince, búho, mirlo, erizo, caballo, delfín, zorro, galgo, flamenco, oso, halcón, pulpo");
