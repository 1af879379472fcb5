import { useEffect, useState } from 'react';

import { mediaUrl } from '@/config/media';
import { track } from '@/diagnostics/analytics';
import { path } from '@/net/path';
import { wl } from '@/net/portal';
import { asList, type Id } from '@/net/reading';
import { messageOf, type PortalResult } from '@/net/result';
import { api } from '@/net/storefront';
import {
  pieceImages,
  pieceTitle,
  readPiece,
  usePieceActions,
  type OpenedCard,
  type PieceRecord,
  type QuoteKind,
} from '@/screens/catalogue';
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

/** What the page loads, holds and does. */
export function usePieceDetail(id: Id, card?: OpenedCard) {
  const { actions, host } = usePieceActions();
  const loaded = useLoad(
    () => api.product(id),
    [id],
    (answer) => readDetail(answer, id),
    { fallbackMessage: NOT_LOADED },
  );
  const stock = useStock(id, actions.sym);
  const isLoaded = loaded.data !== undefined;
  const look = useRail(path`complete-the-look?id=${id}`, 'Complete the Look', isLoaded);
  const similar = useRail(path`similar-styles?id=${id}`, 'Similar Styles', isLoaded);

  const accepted = loaded.data;
  useEffect(() => {
    if (!accepted) return;
    track('product.view', { product_id: id, module: 'product', props: { source: 'app' } });
  }, [accepted, id]);

  // Until the shop has answered, the page shows what stood on the card.
  const detail = accepted ?? (loaded.error === null && card ? detailOf(card.piece) : null);
  const facts = detail && pieceFacts(detail);
  const photos = detail ? allPhotos(detail.images, stock.data?.photos ?? []) : [];
  const films = (detail?.videos ?? []).map((address) => mediaUrl(address)).filter(Boolean);
  const asked = facts && { id: detail.product.id, code: facts.code, title: facts.title };

  return {
    loaded,
    /** After a failure; what broke the connection may have cost the price as well. */
    again: () => {
      void loaded.reload();
      if (stock.error !== null) void stock.reload();
    },
    stock,
    rails: { look, similar },
    detail,
    facts,
    photos,
    films,
    asked,
    /** For what the catalogue's actions do with a piece. */
    piece: detail && pieceFor(detail, photos),
    actions,
    host,
    request: useRequest(asked),
  };
}

export type PieceDetail = ReturnType<typeof usePieceDetail>;

const detailOf = (piece: PieceRecord): ProductDetail => ({
  product: { ...piece, ai_title: pieceTitle(piece) },
  images: pieceImages(piece),
  videos: asList(piece.videos, (film) => (typeof film === 'string' ? film : null)),
  stone: [],
  related: [],
});

function pieceFor({ product }: ProductDetail, images: string[]): PieceRecord | null {
  return readPiece({ ...product, images, thumbnail: images[0] ?? '' });
}

const UNCHECKED = 'Trade price could not be checked. Prices remain on request.';

interface Stock {
  price: TradePrice | null;
  photos: string[];
}

/** The price doesn't wait for the piece: both are asked for at once. */
const useStock = (id: Id, symbol: string): Load<Stock> =>
  useLoad(
    () => wl<'products' | 'price_visible'>(path`stock?ids=${id}&limit=1`),
    [id, symbol],
    (answer) => {
      if (answer.success !== true || !Array.isArray(answer.products)) {
        throw new Failure(messageOf(answer, UNCHECKED), answer);
      }
      return {
        price: resolveTradePrice(answer, id, symbol),
        photos: portalImages(stockItem(answer.products, id)),
      };
    },
    { fallbackMessage: UNCHECKED },
  );

function useRail(address: string, title: string, enabled: boolean): Load<RailItem[]> {
  const fallbackMessage = `${title} could not be loaded.`;
  return useLoad(
    () => wl<'items'>(address),
    [address],
    (response) => {
      if (!Array.isArray(response.items)) {
        throw new Failure(messageOf(response, fallbackMessage), response);
      }
      return asList(response.items, readRailItem);
    },
    { enabled, fallbackMessage },
  );
}

/** Why the portal has nothing to say to this person: trying again wouldn't change it. */
export const blockedReason = ({
  errorResponse,
}: {
  errorResponse: unknown;
}): 'signedOut' | 'disabled' | null => {
  const { signedOut, disabled } = (errorResponse ?? {}) as PortalResult;
  return signedOut ? 'signedOut' : disabled ? 'disabled' : null;
};

function useRequest(asked: Parameters<typeof sendRequest>[1] | null) {
  const [kind, setKind] = useState<QuoteKind>('quotation');
  const write = useWrite(
    (wanted: QuoteKind) => {
      setKind(wanted);
      return sendRequest(wanted, asked!);
    },
    {
      onDone: ({ message }) => showToast(message, { good: true }),
      onFailed: (message) => showToast(message),
    },
  );
  return {
    /** The kind that is on its way. */
    sending: write.busy ? kind : null,
    send: (wanted: QuoteKind) => void (asked && write.run(wanted)),
  };
}
