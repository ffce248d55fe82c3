/**
 * Capitals that fold to a plain letter or pair of letters although Unicode does not take them apart; their small forms fold
 * to the small letters.
 */
const variants: Record<string, string> = {
  A: "ȺⱯ",
  B: "ɃƂƁ",
  C: "ȻƇꜾ",
  D: "ĐƋƊƉꝹ",
  E: "ƐƎɆ",
  F: "ƑꝻ",
  G: "ǤƓꞠꝽꝾ",
  H: "ĦⱧⱵꞍ",
  I: "Ɨ",
  J: "Ɉ",
  K: "ƘⱩꝀꝂꝄꞢ",
  L: "ĿŁȽⱢⱠꝈꝆꞀ",
  M: "ⱮƜ",
  N: "ȠƝꞐꞤ",
  O: "ØǾƆƟꝊꝌ",
  P: "ƤⱣꝐꝒꝔ",
  Q: "ꝖꝘɊ",
  R: "ɌⱤꝚꞦꞂ",
  S: "ẞⱾꞨꞄ",
  T: "ŦƬƮȾꞆ",
  U: "Ʉ",
  V: "ƲꝞɅ",
  W: "Ⱳ",
  Y: "ƳɎỾ",
  Z: "ƵȤⱿⱫꝢ",
  AA: "Ꜳ",
  AE: "ÆǼǢ",
  AO: "Ꜵ",
  AU: "Ꜷ",
  AV: "ꜸꜺ",
  AY: "Ꜽ",
  DZ: "ǱǄ",
  LJ: "Ǉ",
  NJ: "Ǌ",
  OI: "Ƣ",
  OO: "Ꝏ",
  OU: "Ȣ",
  TZ: "Ꜩ",
  VY: "Ꝡ",
};

/** Letters that exist in one case only. */
const single: Record<string, string> = { a: "ẚ", hv: "ƕ", i: "ı", l: "ſ", n: "ŉ", s: "ßẛ", Dz: "ǲǅ", Lj: "ǈ", Nj: "ǋ" };

const pairs = (rows: Record<string, string>): [string, string][] =>
  Object.entries(rows).flatMap(([base, letters]) => [...letters].map((letter): [string, string] => [letter, base]));

const folded = new Map([
  ...pairs(variants).map(([letter, base]): [string, string] => [letter.toLowerCase(), base.toLowerCase()]),
  ...pairs(variants),
  ...pairs(single),
]);

const accented = /[\u00c0-\u024f\u1e00-\u1eff]/;
const circledOrWide = /[\u24b6-\u24e9\uff21-\uff3a\uff41-\uff5a]/;

/** Latin letters without their accents and other marks; everything else stays. */
export function removeDiacritics(text: string): string {
  return text.replace(/[^\0-\x7f]/g, plain);
}

function plain(character: string): string {
  const base = folded.get(character);
  if (base) return base;
  if (circledOrWide.test(character)) return character.normalize("NFKC");
  if (!accented.test(character)) return character;
  return /^([a-z])\p{M}+$/iu.exec(character.normalize("NFD"))?.[1] ?? character;
}
