import { PixelRatio } from 'react-native';

import { API_ORIGIN } from '@/config';
import { editionSite } from '@/config/site';
import { wlOrigin } from '@/net/portalOrigin';

/** Few sizes, so that an image cached for one screen serves the next one too. */
const WIDTHS = [160, 240, 320, 480, 640, 960, 1280, 1920];

/** Our servers resize an image to the width `w`. Elsewhere `w` may belong to a signed URL. */
const WIDTH_PARAM = /([?&]w=)\d*/;
const ASSET = /\/api\/custapp\/asset\?/;

const isOurs = (url: string) =>
  ['', API_ORIGIN, wlOrigin(), editionSite('media')].some((root) => url.startsWith(`${root}/`));

/** The URL of the image at its display width; URLs that can't be resized are returned unchanged. */
export function sizedImageUrl<Url extends string | undefined>(
  url: Url,
  width: number,
): Url | string {
  if (!url || !isOurs(url)) return url;
  const pixels = width * PixelRatio.get();
  const nearest = WIDTHS.find((candidate) => candidate >= pixels) ?? WIDTHS.at(-1);
  if (WIDTH_PARAM.test(url)) return url.replace(WIDTH_PARAM, `$1${nearest}`);
  return ASSET.test(url) ? `${url}&w=${nearest}` : url;
}
