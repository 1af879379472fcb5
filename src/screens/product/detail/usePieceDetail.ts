/*
 * Loads a piece and gathers what its screen shows and can do. The shop's product comes first; once
 * it is parsed, the portal's stock and two recommendation rails load separately, each with its own
 * error, so a failed portal call leaves the piece usable. Facts, photos and the request summary
 * are derived again on each render from whatever has arrived. The summary then feeds the quotation
 * and purchase order requests.
 */
import { useEffect } from 'react';

import { mediaUrl } from '@/config/media';
import { track } from '@/diagnostics/analytics';
import { path } from '@/net/path';
import { readPiece } from '@/net/piece';
import { wl } from '@/net/portal';
import { asList, type Id } from '@/net/reading';
import { messageOf } from '@/net/result';
import { api } from '@/net/storefront';
import { useMaybeRequested, usePieceActions, type QuoteKind } from '@/screens/catalogue';
import { Failure } from '@/ui/data/unwrap';
import { useLoad, type Load } from '@/ui/data/useLoad';
import { useWrite } from '@/ui/data/useWrite';
import { showToast } from '@/ui/overlays/Toast';

import { pieceFacts } from './facts';
import { allPhotos, portalImages } from './photos';
import { readRailItem, type RailItem } from './rail';
import { NOT_LOADED, readDetail, type ProductDetail } from './readDetail';
import { sendRequest } from './requests';
import { resolveTradePrice, stockItem, type TradePrice } from './tradePrice';

/** The data and actions of the piece detail screen. */
export function usePieceDetail(id: Id) {
  const { actions, host } = usePieceActions();
  const loaded = useLoad(
    async () => (id === '' ? { success: false } : api.product(id)),
    [id],
    (response) => readDetail(response, id),
    { fallbackMessage: NOT_LOADED },
  );
  const detail = loaded.data ?? null;
  // Holds back the three portal requests until the shop has confirmed the piece.
  const isLoaded = detail !== null;
  const stock = useStock(id, actions.sym, isLoaded);
  const look = useRail(path`complete-the-look?id=${id}`, 'Complete the Look', isLoaded);
  const similar = useRail(path`similar-styles?id=${id}`, 'Similar Styles', isLoaded);

  useEffect(() => {
    // Only a piece that did load counts as viewed.
    if (!detail) return;
    track('product.view', { product_id: id, module: 'product', props: { source: 'app' } });
  }, [detail, id]);

  const facts = detail && pieceFacts(detail);
  // Starts with the shop's photos; the portal's extra ones are appended when the stock arrives, so
  // those already shown keep their places.
  const photos = detail ? allPhotos(detail.images, stock.data?.photos ?? []) : [];
  const videos = (detail?.videos ?? []).map((url) => mediaUrl(url)).filter(Boolean);
  const summary = facts && { id: detail.product.id, code: facts.code, title: facts.title };

  return {
    error: loaded.error,
    retry: loaded.reload,
    stock,
    rails: { look, similar },
    detail,
    facts,
    photos,
    videos,
    summary,
    /** For the catalogue's actions. */
    piece: detail && pieceFor(detail, photos, stock.data?.onHold),
    actions,
    host,
    request: useRequests(summary),
  };
}

export type PieceDetail = ReturnType<typeof usePieceDetail>;

function pieceFor({ product }: ProductDetail, images: string[], on_hold: unknown) {
  // Spread order matters: the portal's hold is only a default that the product's own on_hold field
  // overrides, while the merged photos replace the product's.
  return readPiece({ on_hold, ...product, images, thumbnail: images[0] ?? '' });
}

const PRICE_ERROR = 'Trade price could not be checked. Prices remain on request.';

interface Stock {
  price: TradePrice | null;
  photos: string[];
  /** Set if another client has it on hold, which only the portal knows. */
  onHold: unknown;
}

/** Reloads when the account's currency changes, since most prices are in it. */
const useStock = (id: Id, symbol: string, enabled: boolean): Load<Stock> =>
  useLoad(
    () => wl<'products' | 'price_visible'>(path`stock?ids=${id}&limit=1`),
    [id, symbol],
    (response) => {
      // A malformed or failed response is an error, but an empty product list is not: the item is
      // then undefined and the price null, which means on request.
      if (response.success !== true || !Array.isArray(response.products)) {
        throw new Failure(messageOf(response, PRICE_ERROR), response);
      }
      const item = stockItem(response.products, id);
      return {
        price: resolveTradePrice(response, id),
        photos: portalImages(item),
        onHold: item?.on_hold,
      };
    },
    { enabled, keepPrevious: true, fallbackMessage: PRICE_ERROR },
  );

function useRail(url: string, title: string, enabled: boolean): Load<RailItem[]> {
  const fallbackMessage = `${title} could not be loaded.`;
  return useLoad(
    () => wl<'items'>(url),
    [url],
    (response) => {
      // Without a list the rail fails under its own title; an empty list is a valid result.
      if (!Array.isArray(response.items)) {
        throw new Failure(messageOf(response, fallbackMessage), response);
      }
      return asList(response.items, readRailItem);
    },
    { enabled, fallbackMessage },
  );
}

const TOAST_MS = 3200;

/**
 * Taken from sendRequest so the two can't drift apart; null until the piece has loaded.
 */
type Summary = Parameters<typeof sendRequest>[1] | null;

/** Sends one request at a time. */
function useRequests(summary: Summary) {
  // Both hooks run on every render, as React requires, and the kind is chosen only when sending.
  const quotation = useRequest('quotation', summary);
  const order = useRequest('purchase_order', summary);
  const sending = quotation.busy ? 'quotation' : order.busy ? 'purchase_order' : null;
  return {
    /** The kind of request in flight. */
    sending,
    // Does nothing without a summary or while either kind is in flight, so an order can't overlap
    // a quotation.
    send: (kind: QuoteKind) =>
      void (summary && !sending && (kind === 'quotation' ? quotation : order).run()),
  };
}

/**
 * The summary is asserted here because send checks it before calling run; any other caller would
 * have to do the same.
 */
const useRequest = (kind: QuoteKind, summary: Summary) =>
  useWrite(() => sendRequest(kind, summary!), {
    onDone: ({ message }) => showToast(message, { success: true, duration: TOAST_MS }),
    onFailed: (message) => showToast(message, { duration: TOAST_MS }),
    unconfirmed: useMaybeRequested(),
  });
