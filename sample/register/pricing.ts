/** The register's pricing formulas and document currencies. */
import type { RegisterEntry } from './pieces';

/** The reserved amount, on which the formulas are based, as a fraction of the list price. */
const RESERVED_SHARE = 0.42;

/**
 * With `perCarat` at 0 the text gets no carat part and `prezzo_per_carato` is null, which
 * `formulaPrice` reads back as 0.
 */
const formula = (id: number, codice: string, nome: string, divisore: number, perCarat = 0) => ({
  id,
  codice,
  nome,
  divisore,
  formula: `Importo Riservato 1 / ${divisore}${perCarat ? ` + carati × ${perCarat}` : ''}`,
  prezzo_per_carato: perCarat || null,
});

export const FORMULAS = [
  formula(1, 'LIS', 'Listino', 0.42),
  formula(2, 'ING', 'Ingrosso', 0.6),
  formula(3, 'FIE', 'Fiera', 0.55),
  formula(4, 'EXP', 'Export', 0.65, 120),
];
type Formula = (typeof FORMULAS)[number];

/**
 * Compares ids as text, so 2 and '2' both find Ingrosso; an unknown id gives undefined.
 */
export const formulaOf = (id: unknown) => FORMULAS.find((one) => String(one.id) === String(id));

const round = (value: number, places: number) => +value.toFixed(places);
/**
 * Rounds up to the next cent. The inner rounding drops floating-point noise first: 1.1 * 100 is
 * 110.00000000000001, which would otherwise go up to 1.11.
 */
const ceil2 = (value: number) => Math.ceil(round(value * 100, 6)) / 100;

/** Without a price for a piece that has no list price. */
export function formulaPrice({ record }: RegisterEntry, formula: Formula) {
  // Null alone means no price; a list price of 0 runs through the formula.
  if (record.prezzo_vendita === null) return { prezzo: null };
  // A list price of 1000 reserves 420. Export with 1.5 carats then gives 420 / 0.65 = 646.1538,
  // plus 1.5 × 120 = 180 for the stones, so 826.1538, rounded up to 826.16.
  const reserved = round(record.prezzo_vendita * RESERVED_SHARE, 2);
  const base = round(reserved / formula.divisore, 4);
  const perCarat = formula.prezzo_per_carato ?? 0;
  const stones = round(record.carati * perCarat, 4);
  const prezzo = ceil2(base + stones);
  // The steps repeat the values computed above, and the stones' step is left out when they add
  // nothing.
  const steps = [
    { voce: 'Importo Riservato 1', calcolo: `matricola ${record.matricola}`, valore: reserved },
    { voce: 'Divisore', calcolo: `${reserved} / ${formula.divisore}`, valore: base },
    ...(stones
      ? [{ voce: 'Pietre', calcolo: `${record.carati} ct × € ${perCarat}`, valore: stones }]
      : []),
    { voce: 'Arrotondamento', calcolo: `ceil2( ${round(base + stones, 4)} )`, valore: prezzo },
  ];
  const espressione = `ceil2( ${formula.formula} )`;
  return { prezzo, calcolo: { formula: formula.codice, espressione, steps, prezzo } };
}

export const REGISTER_CURRENCIES = [
  { id: 1, codice: 'EUR', simbolo: '€', predefinita: true, documenti: 1284 },
  { id: 2, codice: 'USD', simbolo: '$', predefinita: false, documenti: 317 },
  { id: 3, codice: 'CHF', simbolo: 'CHF', predefinita: false, documenti: 46 },
  { id: 4, codice: 'GBP', simbolo: '£', predefinita: false, documenti: 12 },
];
