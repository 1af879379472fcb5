import { API_ORIGIN, deployment, ERP_DEFAULT_CCODE } from '.';

/** A server on this machine or the local network, where one address plays all parts. */
export const isLocalOrigin = (origin: string) =>
  /\/\/(localhost|127\.0\.0\.1|192\.168\.|10\.)/.test(origin);

const SITE_SETTINGS = {
  VELMORA: 'VELMORA_SITE_ORIGIN',
  QZ: 'QUENZA_SITE_ORIGIN',
  HALCYRA: 'HALCYRA_SITE_ORIGIN',
  HLC: 'HALCYRA_SITE_ORIGIN',
} as const;

/** The public web site of the firm with this company code; none when the build doesn't name it. */
export const siteOf = (company: string) =>
  company in SITE_SETTINGS ? deployment(SITE_SETTINGS[company as keyof typeof SITE_SETTINGS]) : '';

const LOCAL = String.raw`^https?:\/\/(?:localhost|127\.0\.0\.1)(?::\d+)?`;
const localBridge = new RegExp(
  String.raw`${LOCAL}\/(?:lusterno\/)?(?:[\w-]+\/)?local_image_bridge\/(.+)$`,
  'i',
);
const localShop = new RegExp(String.raw`${LOCAL}\/lusterno\/(.+)$`, 'i');
const localOrigin = new RegExp(LOCAL, 'i');

/** Servers name media as they see them; this is the address that a phone can load. */
export function mediaUrl<T>(address: T): T | string {
  if (typeof address !== 'string' || !address) return address;
  const bridged = localBridge.exec(address)?.[1];
  let url: string = bridged ? `/local_image_bridge/${bridged}` : address;

  const shopFile = localShop.exec(url)?.[1];
  if (shopFile && API_ORIGIN) return shopAsset(shopFile);
  if (API_ORIGIN && url.startsWith(`${API_ORIGIN}/local_image_bridge/`)) {
    url = url.slice(API_ORIGIN.length);
  }
  if (url.startsWith('/local_image_bridge/')) return bridgeOrigin() + encoded(url);
  if (url.startsWith('/') && API_ORIGIN) return API_ORIGIN + encoded(url);
  return API_ORIGIN ? url.replace(localOrigin, API_ORIGIN) : url;
}

/** Blanks and other letters that an address can't hold, encoded; what is encoded already stays. */
const encoded = (path: string) => encodeURI(path).replace(/%25([\da-f]{2})/gi, '%$1');

/** The address of a file in the shop's own folder. */
export const shopAsset = (file: string) =>
  `${API_ORIGIN}/api/custapp/asset?p=${encodeURIComponent(file)}`;

function bridgeOrigin() {
  if (isLocalOrigin(API_ORIGIN)) return API_ORIGIN;
  const company = ERP_DEFAULT_CCODE.toUpperCase();
  if (/quenza/i.test(API_ORIGIN) || company === 'QZ') return siteOf('QZ');
  return siteOf(company) || siteOf('VELMORA');
}
