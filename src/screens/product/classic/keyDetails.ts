/*
 * Turns a piece into labelled rows with icons for the key details table. Each helper returns an
 * empty value when it has nothing to show, and one filter at the end drops those rows, so no
 * helper decides on visibility itself. Fixed product fields, metal rows and register materials all
 * end up in the same row shape.
 */
import { joined } from '@/lib/text';
import {
  asList,
  asNumber,
  asRecord,
  asText,
  firstFilled,
  firstText,
  type Fields,
} from '@/net/reading';
import { fixedNumber } from '@/theme/money';
import type { IconName, IconProps, MaterialIconName } from '@/ui/Icon';

import { isInStock, stoneTotals, type ClassicPiece, type MetalRow } from './piece';
import { firstNumber } from '../detail/facts';

type KeyDetail = readonly [label: string, value: string, icon: IconProps];

const ion = (name: IconName): IconProps => ({ name });
const material = (name: MaterialIconName): IconProps => ({ set: 'material', name });
/**
 * 3 with "g" gives "3.00 g"; zero or less gives an empty text, which drops the row.
 */
const amount = (value: number, unit: string) => (value > 0 ? `${fixedNumber(value)} ${unit}` : '');

const metalDetail = (row: MetalRow): KeyDetail => [
  firstText(row, 'name', 'code') || 'Metal',
  amount(asNumber(firstFilled(row, 'weight', 'total_qty')), firstText(row, 'unit') || 'g'),
  material('gold'),
];

/** A material line of the outside register, whose fields are in Italian. */
type MaterialRow = Fields;

/**
 * Stones are counted in carats and never show fineness; metals show grams to three decimals with
 * it. So 0.5 with 3 stones reads "0.50 ct · n. 3". A quantity of zero empties the value, whatever
 * else the row holds.
 */
function materialDetail(row: MaterialRow): KeyDetail {
  const isStone = asNumber(row.pietra) === 1;
  const quantity = asNumber(row.quantita);
  const count = asNumber(row.numero_pietre);
  const parts = [
    isStone ? `${fixedNumber(quantity)} ct` : `${fixedNumber(quantity, 3)} g`,
    count > 0 && `n. ${count}`,
    !isStone && !!row.titolo && `${asText(row.titolo)}‰`,
    firstText(row, 'colore'),
  ];
  return [
    firstText(row, 'descrizione', 'sigla', 'codice'),
    quantity > 0 ? joined(...parts) : '',
    material(isStone ? 'diamond-stone' : 'gold'),
  ];
}

/**
 * Unknown stock leaves the value empty and the row disappears; only a definite false reads "Not
 * available".
 */
function availability(inStock: boolean | null): KeyDetail {
  if (inStock) return ['Availability', 'In stock', material('check-circle-outline')];
  return [
    'Availability',
    inStock === null ? '' : 'Not available',
    material('close-circle-outline'),
  ];
}

/** The rows that have a value, in display order. */
export function keyDetails(piece: ClassicPiece): KeyDetail[] {
  const { product, metal } = piece;
  const { diamonds, carats } = stoneTotals(piece);
  const text = (...fields: string[]) => firstText(product, ...fields);
  // The first diamond row's shape wins; the product's own is used when there is no such row or it
  // names none.
  const shape = firstText(diamonds[0], 'shape_name') || text('shape_name');
  const gross = firstNumber(product, 'grossWt', 'goldwt');
  // Looks for any digit other than 0, so "0.00" is hidden while "0.25" becomes "0.25 ct" with the
  // server's own decimals.
  const diamondWeight = /[1-9]/.test(text('diamondwt')) ? `${text('diamondwt')} ct` : '';
  // Array order is display order. `materials` is read both as text and as a list, so either form
  // can supply rows.
  const rows: KeyDetail[] = [
    ['Diamond Weight', diamondWeight, material('diamond-outline')],
    ['Diamond Shape', shape, material('hexagon-outline')],
    ['Purity', text('gold_karat'), ion('sparkles-outline')],
    ['Setting Type', text('setting_type'), material('ring')],
    ['Metal Color', text('gold_color'), ion('color-palette-outline')],
    ['Design No', text('design_code', 'design', 'matricola'), ion('pricetag-outline')],
    ['Stock Code', text('item_code'), ion('barcode-outline')],
    ['Gross Weight', amount(gross, 'g'), material('scale-balance')],
    ...metal.map(metalDetail),
    ['Total Weight', amount(carats, 'ct'), material('diamond-stone')],
    ['Category', text('category_name'), ion('shapes-outline')],
    ['Barcode', text('barcode'), ion('barcode-outline')],
    availability(isInStock(piece)),
    ['Materials', text('materials'), material('format-list-bulleted')],
    ...asList(product.materials, asRecord).map(materialDetail),
  ];
  return rows.filter(([, value]) => value);
}
