import { ERP_BASE } from '@/config';
import { encodeComponent } from '@/lib/uri';
import { erpapi, getErpToken } from '@/net/erp';
import { withQuery } from '@/net/path';
import { asNumber, asText, firstText, type Fields } from '@/net/reading';

export const isWebUrl = (url: string | undefined) => /^https?:\/\//i.test(url ?? '');

/** A host whose name merely begins like the ERP's is another server. */
export const isErpUrl = (url: string) =>
  !!ERP_BASE && url.startsWith(ERP_BASE) && /^([/?#]|$)/.test(url.slice(ERP_BASE.length));

/** Image views can't send headers, so the token goes into the query, and to the ERP only. */
export function withErpToken(url: string): string {
  const token = getErpToken();
  if (!token || !isErpUrl(url) || /[?&]token=/.test(url)) return url;
  return url.replace(/^[^#]*/, (beforeHash) =>
    withQuery(beforeHash, `token=${encodeComponent(token)}`),
  );
}

export const authImageUri = async (address: unknown): Promise<string> =>
  withErpToken(asText(address));

const ID_FIELDS = ['stock_id', 'item_id', 'jewellery_id', 'stockid', 'id'];

/** 0 when the row has none. */
export const stockIdOf = (item?: Fields | null): number =>
  asNumber(ID_FIELDS.map((field) => item?.[field]).find(Boolean));

export const stockPhotoUri = (item?: Fields | null, width = 320): string =>
  erpapi.erpStockPhotoUrl(stockIdOf(item), width) || firstText(item, 'image', 'thumbnail');
