import { PixelRatio } from 'react-native';

/** Few sizes, so that a picture that was kept for one page serves the next one too. */
const WIDTHS = [160, 240, 320, 480, 640, 960, 1280, 1920];

/** The servers that size a picture take its width as `w`. */
const SIZED = /([?&]w=)\d*/;
const ASSET = /\/api\/custapp\/asset\?/;

/** The picture's address in the size in which it is shown; others are as large as they are. */
export function sizedImageUrl<A extends string | undefined>(address: A, width: number): A | string {
  if (!address) return address;
  const wanted = width * PixelRatio.get();
  const nearest = WIDTHS.find((one) => one >= wanted) ?? WIDTHS.at(-1);
  if (SIZED.test(address)) return address.replace(SIZED, `$1${nearest}`);
  return ASSET.test(address) ? `${address}&w=${nearest}` : address;
}
