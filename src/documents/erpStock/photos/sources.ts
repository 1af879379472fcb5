/** The order in which the photo views try their sources. */
import { erpapi } from '@/net/erp';

import { fetchPhotos, firstPhoto, knownPhotos, photoByCode } from './lookups';
import { isWebUrl } from './urls';

export interface PhotoSources {
  stockId?: number;
  fallbackUri?: string;
  /** The row's own image. */
  rawUri?: string;
  code?: string;
  /** In pixels. */
  width: number;
}

/** The URL that a thumbnail shows, and how many sources were tried before it. */
interface Attempt {
  step: number;
  uri: string;
}

const webSource = ({ rawUri, fallbackUri }: PhotoSources) => [rawUri, fallbackUri].find(isWebUrl);

/** What can be shown before any lookup. */
export function initialAttempt(sources: PhotoSources): Attempt {
  const { stockId, fallbackUri, rawUri, width } = sources;
  const known = knownPhotos(stockId);
  const uri = known ? erpapi.erpPhotoSrc(known[0], width) || fallbackUri || rawUri : fallbackUri;
  return { step: 0, uri: webSource(sources) || uri || '' };
}

export async function firstAttempt(sources: PhotoSources): Promise<Attempt> {
  const { stockId, fallbackUri, rawUri, code, width } = sources;
  const uri =
    webSource(sources) ||
    erpapi.erpPhotoSrc(await firstPhoto(stockId), width) ||
    fallbackUri ||
    rawUri;
  return uri || !code ? { step: 0, uri: uri ?? '' } : { step: 3, uri: await photoByCode(code) };
}

/** The stock item's first photo, else the image of its code, else "". */
export const lookUpPhoto = async ({ stockId, code, width }: PhotoSources): Promise<string> =>
  erpapi.erpPhotoSrc(await firstPhoto(stockId), width) || photoByCode(code);

/** What to try after an image has failed to load. */
export async function nextAttempt({ step, uri }: Attempt, sources: PhotoSources): Promise<Attempt> {
  const { stockId = 0, fallbackUri, rawUri, code } = sources;
  if (step === 0 && fallbackUri && fallbackUri !== uri) return { step: 1, uri: fallbackUri };
  if (step <= 1 && rawUri && rawUri !== uri) return { step: 2, uri: rawUri };
  if (step <= 2 && stockId > 0) return { step: 3, uri: await lookUpPhoto(sources) };
  if (step <= 3 && code) return { step: 4, uri: await photoByCode(code) };
  return { step: 5, uri: '' };
}

export async function galleryPhotos({
  stockId = 0,
  fallbackUri,
  code,
}: Omit<PhotoSources, 'width'>): Promise<string[]> {
  if (!(stockId > 0)) return [];
  const paths = await fetchPhotos(stockId);
  return paths.length || fallbackUri ? paths : [await photoByCode(code)].filter(Boolean);
}
