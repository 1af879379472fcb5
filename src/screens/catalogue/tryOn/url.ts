/** Builds the URL of the try-on page on the firm's site. */
import { API_ORIGIN, COMPANY_CODE, deployment } from '@/config';
import { isLocalOrigin } from '@/config/edition';
import { editionSite } from '@/config/site';
import type { PieceRecord } from '@/net/piece';

const isQuenza = /^qz/i.test(COMPANY_CODE) || /quenza/i.test(API_ORIGIN);

function siteOrigin(): string {
  if (!isLocalOrigin(API_ORIGIN)) return editionSite('media');
  const server = /^(https?:\/\/[^/:]+)/.exec(API_ORIGIN)?.[1] ?? 'http://localhost';
  return `${server}:${isQuenza ? 3611 : 3612}`;
}
const origin = siteOrigin();
const tryOnHost = () => origin;

const ASSET = /\/api\/custapp\/asset\?p=([^&]*)/;
const SHOP_FILE = /^https?:\/\/([^/]+)(\/lusterno\/.*)$/;

const sites = [
  editionSite('media'),
  deployment('VELMORA_SITE_ORIGIN'),
  deployment('QUENZA_SITE_ORIGIN'),
];
/** Hosts that serve the shop's files. */
const ownHosts = [
  'localhost',
  '127.0.0.1',
  ...sites.map((site) => site.replace(/^https?:\/\//, '')),
].filter(Boolean);

/** The image URL for the try-on page; the shop's own files become relative paths. */
export function pageImage(image: string | null | undefined): string {
  if (!image) return '';
  const asset = ASSET.exec(image)?.[1];
  if (asset) {
    try {
      return `/lusterno/${decodeURIComponent(asset)}`;
    } catch {
      // Malformed encoding: try it as a file URL.
    }
  }
  const [, host, file] = SHOP_FILE.exec(image) ?? [];
  return host && file && ownHosts.some((own) => host.includes(own)) ? file : image;
}

export function tryOnUrl(piece: PieceRecord, image: string): string {
  const query = new URLSearchParams({
    img: pageImage(image),
    cat: piece.category_name,
    sub: piece.sub_category_name,
    code: piece.design_code || piece.name,
    name: piece.title || piece.name || piece.design_code,
    id: String(piece.id),
  });
  return `${tryOnHost()}/tryon?${query.toString()}`;
}
