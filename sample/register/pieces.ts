/** The sample stock as the outside register knows it. */
import { CATEGORIES } from '../data/designs';
import { GEMS } from '../data/geometry';
import { allPieces, COLOURS, type Piece } from '../data/pieces';
import { photo } from '../records';
import { shopData, type ShopState } from '../state';

const LOCATIONS = ['Showroom Milano', 'Caveau Valenza', 'Fiera Vicenza'];

/** The register's ids differ from the storefront's, and a row's `id` from its `oggetto_id`. */
const OGGETTO_OFFSET = 50_000;
const ROW_OFFSET = 70_000;

function* serials() {
  for (let value = 0xa1b2; ; value += 3) {
    const hex = value.toString(16).toUpperCase();
    if (/\d/.test(hex)) yield hex;
  }
}

function materialsOf({ karat, colour, net, diamonds, stones }: Piece) {
  const gems = stones.filter(({ stone }) => stone.gem !== 'diamond');
  return [
    `${COLOURS[colour]} ${karat} ${net.toFixed(2)} g`,
    ...(diamonds.count ? [`Diamonds ${diamonds.carats.toFixed(2)} ct`] : []),
    ...gems.map(({ stone, carats }) => `${GEMS[stone.gem].name} ${carats.toFixed(2)} ct`),
  ];
}

function recordOf(piece: Piece, matricola: string) {
  const { design } = piece;
  const category = CATEGORIES.findIndex(({ name }) => name === design.category);
  const codice_modello = `SD${(11 + category) * 10_000 + Number(design.code.split('-')[1])}`;
  const foto_url = piece.photos ? photo(piece, 0, 480) : '';
  const prezzo_vendita = piece.price;
  const materials = materialsOf(piece);
  return {
    id: piece.id + ROW_OFFSET,
    matricola,
    // ITF carries digits only, so the tag's barcode is the serial in decimal.
    barcode: String(parseInt(matricola, 16)).padStart(8, '0'),
    codice_modello,
    descrizione: design.title,
    peso: piece.gross,
    carati: +(piece.diamonds.carats + piece.gems.carats).toFixed(2),
    foto_url,
    prezzo_vendita,
    materiali: materials.join(', '),
    materiali_str: materials.join(' · '),
    categoria: design.category,
    ubicazione: LOCATIONS[piece.id % LOCATIONS.length]!,
    serie: design.collection,
    anno: piece.year,
    riga: {
      oggetto_id: piece.id + OGGETTO_OFFSET,
      quantita: 1,
      descrizione: design.title,
      codice_modello,
      matricola,
      peso: piece.gross,
      prezzo: prezzo_vendita,
      thumbnail: foto_url,
    },
  };
}

export interface RegisterEntry {
  /** The same piece in the storefront, with its weights and stones. */
  piece: Piece;
  /** What the register sends. */
  record: ReturnType<typeof recordOf>;
}

let entries: RegisterEntry[] | undefined;

/** The whole register, including sold pieces. All shops share this array, so don't change it. */
export function registerPieces(): RegisterEntry[] {
  const serial = serials();
  entries ??= allPieces().map((piece) => ({
    piece,
    record: recordOf(piece, serial.next().value!),
  }));
  return entries;
}

/** By `riga.oggetto_id`. */
export const registerPieceOf = (id: unknown) =>
  registerPieces().find(({ record }) => String(record.riga.oggetto_id) === String(id));

export type PieceStatus = 'disponibile' | 'in_visione' | 'venduto';

/** Changes of status since the shop started, by `riga.oggetto_id`. */
const statusChanges = shopData(() => new Map<number, PieceStatus>());

export function statusOf(shop: ShopState, { piece, record }: RegisterEntry): PieceStatus {
  const changed = statusChanges(shop).get(record.riga.oggetto_id);
  if (changed) return changed;
  if (!piece.stock || shop.sold.has(piece.id)) return 'venduto';
  return piece.reserved ? 'in_visione' : 'disponibile';
}
