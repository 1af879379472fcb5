/** The register's pricing formulas, formula prices and document currencies. */
import { joined } from '@/lib/text';

import { asFlag, asId, asList, asNumber, asRecord, asText, type Id } from '../reading';

export interface PriceFormula {
  /** Compare it as text. */
  id: Id;
  codice: string;
  nome: string;
  /**
   * Null, not 0, when the row has no readable number; the same holds for prezzo_per_carato.
   */
  divisore: number | null;
  formula: string;
  prezzo_per_carato: number | null;
}

/**
 * A row without a usable id gives null instead of a half-filled formula, since the id is what
 * callers compare. The other fields have fallbacks, so they can't make a row fail.
 */
function readFormula(value: unknown): PriceFormula | null {
  const row = asRecord(value);
  const id = asId(row.id);
  if (id === null) return null;
  return {
    id,
    codice: asText(row.codice),
    nome: asText(row.nome),
    divisore: asNumber(row.divisore, null),
    formula: asText(row.formula),
    prezzo_per_carato: asNumber(row.prezzo_per_carato, null),
  };
}

/**
 * An array in `data` wins even when it is empty; `formule` is read only when `data` is no array.
 */
export const readFormulas = (response: { data?: unknown; formule?: unknown }) =>
  asList(Array.isArray(response.data) ? response.data : response.formule, readFormula);

export const formulaLabel = ({ codice, nome }: PriceFormula) => joined(codice, nome);

export interface PriceBreakdown {
  /** The formula's short name. */
  formula: string;
  espressione: string;
  steps: { voce: string; calcolo: string; valore: number | null }[];
  prezzo: number | null;
}

export interface FormulaPrice {
  /** Not yet rounded. Null when the register gave none: the piece keeps its earlier price. */
  prezzo: number | null;
  calcolo: PriceBreakdown | null;
}

/**
 * The price is read apart from its breakdown, so a response without a usable `calcolo` still
 * yields its price.
 */
export function readFormulaPrice(response: { prezzo?: unknown; calcolo?: unknown }): FormulaPrice {
  const prezzo = asNumber(response.prezzo, null);
  const breakdown = asRecord(response.calcolo);
  // asRecord returns the very same object only when it was given a record. A different result
  // means that there was no breakdown, and an empty one must not be shown as if the register had
  // sent it.
  if (breakdown !== response.calcolo) return { prezzo, calcolo: null };
  const steps = asList(breakdown.steps, asRecord).map((step) => ({
    voce: asText(step.voce),
    calcolo: asText(step.calcolo),
    valore: asNumber(step.valore, null),
  }));
  return {
    prezzo,
    calcolo: {
      formula: asText(breakdown.formula),
      espressione: asText(breakdown.espressione),
      steps,
      prezzo: asNumber(breakdown.prezzo, null),
    },
  };
}

export interface RegisterCurrency {
  /** Compare it as text. */
  id: Id;
  codice: string;
  simbolo: string;
  predefinita: boolean;
  /** How many of the register's documents use it. */
  documenti: number;
}

/**
 * As with the formulas, a row without an id gives null. The flag and the count are read without a
 * null fallback, so both are plain values.
 */
export function readRegisterCurrency(value: unknown): RegisterCurrency | null {
  const row = asRecord(value);
  const id = asId(row.id);
  if (id === null) return null;
  return {
    id,
    codice: asText(row.codice),
    simbolo: asText(row.simbolo),
    predefinita: asFlag(row.predefinita),
    documenti: asNumber(row.documenti),
  };
}
