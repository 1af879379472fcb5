/** The counter's data for the proforma preview. Prices are in the register's default currency. */
import type { Fields, Id } from '@/net/reading';

/** One copy of a piece: the piece's own `riga`, whose other fields pass through unchanged. */
export interface RegisterLine extends Fields {
  oggetto_id: Id;
}

/** A piece as the preview shows it, with all its copies. */
export interface ProformaPreviewItem {
  id: Id;
  name: string;
  code: string;
  qty: number;
  price: number;
  /** In percent. */
  discount: number;
  /** Grams. */
  weight?: number | '';
  thumbnail: string;
  /** The formula that priced it, with its expression. */
  formula: string;
}

export interface ProformaPreviewDraft {
  cliente_id: Id;
  /** The document currency's code; "" without one. */
  valuta: string;
  /** One unit of the default currency in the document currency. */
  cambio: number;
  symbol: string;
  customer_name: string;
  customer_phone: string;
  customer_email: string;
  /** The document date, as typed. */
  data: string;
  memo: string;
  note: string;
  sconto_perc: number;
  formula_label: string;
  righe: RegisterLine[];
  items: ProformaPreviewItem[];
  /** Empties the counter. Call it once the register has accepted or queued the proforma. */
  onSaved?: () => void;
  /**
   * Call it with true before the proforma is sent, and with false once the result is known. After a
   * refusal the order continues.
   */
  onSaving?: (isSaving: boolean, isRefused?: boolean) => void;
}
