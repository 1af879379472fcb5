/*
 * Turns loosely typed server data into rows for the certified stones list, and picks their
 * pictures and filters them. A row comes either from the server's ready list or from a catalogue
 * product joined with its certificates. Both ways give the same shape, so the tile and the filter
 * needn't know the source.
 */
import { looseCode } from '@/lib/text';
import { asId, asList, asNumber, asRecord, firstText, type Fields } from '@/net/reading';
import { isImageCertificate, readItemCertificate, type ItemCertificate } from '@/screens/product';
import type { ExhibitionItem } from '@/screens/staffPieces';

export interface CertifiedPiece {
  /** The reference under which its documents are filed. */
  ref: string;
  /**
   * Materials are optional because a row built from the catalogue doesn't have them.
   */
  piece: Pick<ExhibitionItem, 'id' | 'name' | 'design' | 'item_code' | 'thumbnail' | 'gross_wt'> & {
    materials?: string;
  };
  certs: ItemCertificate[];
}

/** Parses a certified piece, whose fields are named as in the register or as in the storefront. */
export function readCertifiedPiece(value: unknown): CertifiedPiece | null {
  const row = asRecord(value);
  // The filing reference goes before the id, while the piece's own id below prefers them the other
  // way round. With item_ref 7 and id 12, the row gets ref "7" and the piece id 12. A row with
  // neither gives null.
  const ref = asId(row.item_ref) ?? asId(row.id);
  if (ref === null) return null;
  const id = asId(row.id) ?? ref;
  return {
    ref: String(ref),
    piece: {
      id: asNumber(id, id),
      name: firstText(row, 'descrizione', 'name') || 'Jewellery',
      design: firstText(row, 'matricola', 'design'),
      item_code: firstText(row, 'codice_modello', 'item_code'),
      thumbnail: firstText(row, 'foto_url', 'thumbnail'),
      materials: firstText(row, 'materiali', 'materials'),
      gross_wt: asNumber(row.peso) || asNumber(row.gross_wt),
    },
    certs: asList(row.certificates, readItemCertificate),
  };
}

/** A catalogue piece with the documents fetched for it. */
export function sweptPiece(ref: string, product: Fields, certificates: unknown): CertifiedPiece {
  // The first certificate supplies the name or model code that the product itself lacks.
  const first = asRecord(asList(certificates)[0]);
  return {
    ref,
    piece: {
      id: asNumber(ref, ref),
      name: firstText(product, 'name') || firstText(first, 'item_name') || 'Jewellery',
      design: firstText(product, 'design', 'matricola'),
      item_code: firstText(product, 'item_code') || firstText(first, 'item_code'),
      thumbnail: firstText(product, 'thumbnail', 'image'),
      gross_wt: asNumber(product.grossWt) || asNumber(product.weight),
    },
    certs: asList(certificates, readItemCertificate),
  };
}

/**
 * An empty thumbnail counts as missing. The first certificate that is an image then stands in, and
 * without one the result is undefined.
 */
export const pictureOf = ({ piece, certs }: CertifiedPiece) =>
  piece.thumbnail || certs.find(isImageCertificate)?.url;

export function filterPieces(rows: readonly CertifiedPiece[], search: string) {
  const wanted = looseCode(search);
  return rows.filter(({ ref, piece, certs }) => {
    // The order matters, because the texts are joined without a gap and a search may run from one
    // into the next: "ab-12" finds design "XAB" followed by model code "1200".
    const texts = [
      piece.design,
      piece.item_code,
      piece.name,
      ref,
      ...certs.map(({ title }) => title),
    ];
    // An empty search, or one of separators alone, leaves nothing to look for; every string
    // includes the empty string, so all rows stay.
    return looseCode(texts.join('')).includes(wanted);
  });
}
