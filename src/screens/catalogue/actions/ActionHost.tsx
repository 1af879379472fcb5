/*
 * Hosts what piece actions open above a screen: the toast, the quotation sheet and the try-on.
 * Each follows a store in `state`, and closing the sheet or the try-on sets its store back to
 * null.
 */
import { useStore } from '@/lib/store';
import { pieceImages, pieceTitle } from '@/net/piece';
import { useKeyboardInset } from '@/ui/keyboard';

import { removeSent, type PieceActionState } from './pieceActions';
import { SavedToast } from './SavedToast';
import { useBarBottom } from './SelectionBar';
import { QuoteSheet } from '../quote/QuoteSheet';
import { TryOnWeb } from '../tryOn/TryOnWeb';

const CHAT_BUBBLE_HEIGHT = 66;

/** The overlays that piece actions open above a screen. */
export function ActionHost({ state }: { state: PieceActionState }) {
  const tryOnPiece = useStore(state.tryOn);
  const { quote, selection } = state;
  const barHeight = useStore(state.barHeight);
  const barBottom = useBarBottom();
  const keyboard = useKeyboardInset();
  // The stored height counts only while something is selected. With a bar bottom of 20 and a
  // height of 100, the toast stands at 132; a keyboard of 300 lifts it to 312.
  const hasBar = useStore(selection).size > 0;
  return (
    <>
      <SavedToast
        toast={state.toast}
        bottom={Math.max(
          barBottom + (hasBar ? barHeight + 12 : CHAT_BUBBLE_HEIGHT),
          keyboard && keyboard + 12,
        )}
      />
      <QuoteSheet
        q={useStore(quote)}
        onClose={() => quote.set(null)}
        onSent={(sent) => removeSent(state, sent)}
      />
      <TryOnWeb
        piece={tryOnPiece && { ...tryOnPiece, title: pieceTitle(tryOnPiece) }}
        image={(tryOnPiece && pieceImages(tryOnPiece)[0]) ?? ''}
        onClose={() => state.tryOn.set(null)}
      />
    </>
  );
}
