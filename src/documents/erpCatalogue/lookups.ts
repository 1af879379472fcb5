/** What a catalogue page needs from the ERP beyond its rows. A failed lookup finds nothing. */
import { mediaUrl } from '@/config/media';
import { erpapi } from '@/net/erp';
import { asFlag, asId, asList, asRecord, firstText, type Fields } from '@/net/reading';

import { photoPaths } from '../erpStock/photos/lookups';
import { authImageUri } from '../erpStock/photos/urls';
import { toDataUri } from '../images';

/** The piece's photos as data URIs, the first one larger. */
export async function photosFor(
  row: Fields,
  max = 4,
  { heroW = 300, thumbW = 90 } = {},
): Promise<string[]> {
  const id = asId(row.id);
  const paths = id === null ? [] : await photoPaths({ stock_id: id });
  const urls = paths.length
    ? paths.slice(0, max).map((path, index) => erpapi.erpPhotoSrc(path, index ? thumbW : heroW))
    : [firstText(row, 'image', 'thumbnail') || erpapi.erpStockPhotoUrl(id, heroW)];
  const photos: string[] = [];
  for (const url of urls) photos.push(await toDataUri(await authImageUri(mediaUrl(url))));
  return photos.filter(Boolean);
}

export const photoFor = async (row: Fields): Promise<string> => (await photosFor(row, 1))[0] ?? '';

/** The colour codes of the ERP's stone lines. */
const GEM_CODES: Record<string, string> = {
  EM: 'Emerald',
  RU: 'Ruby',
  SP: 'Sapphire',
  BS: 'Blue Sapphire',
  PS: 'Pink Sapphire',
  YS: 'Yellow Sapphire',
  TZ: 'Tanzanite',
  TP: 'Topaz',
  AQ: 'Aquamarine',
  AM: 'Amethyst',
  CT: 'Citrine',
  GT: 'Garnet',
  OP: 'Opal',
  PL: 'Pearl',
  TQ: 'Turquoise',
  MG: 'Morganite',
  MO: 'Moonstone',
  ON: 'Onyx',
  PD: 'Peridot',
};

function gemName(line: Fields) {
  const [code = ''] = firstText(line, 'color').toUpperCase().split(/[-\s]/);
  return firstText(line, 'stone_name') || GEM_CODES[code] || firstText(line, 'type') || 'Stone';
}

/** The names of the piece's coloured stones: "Ruby · Emerald". */
export async function stonesForPiece(row: Fields): Promise<string> {
  const id = asId(row.id);
  const response = id === null ? null : await erpapi.erpStockDetail('jewellery', id);
  if (!asFlag(response?.success)) return '';
  const names = asList(response?.lines, asRecord)
    .filter((line) => !/diamond/i.test(firstText(line, 'type', 'stone_name')))
    .map(gemName);
  return [...new Set(names)].join(' · ');
}
