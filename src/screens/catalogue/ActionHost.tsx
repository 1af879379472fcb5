import { useStore } from '@/lib/store';
import { TryOnWeb } from '@/screens/product';

import type { PieceActionState } from './actions';
import { pieceImages, pieceTitle } from './piece';
import { QuoteSheet } from './QuoteSheet';
import { SavedNote } from './SavedNote';
import { BAR_BOTTOM } from './SelectionBar';

/** What the actions of a page's pieces open above it. */
export function ActionHost({ desk }: { desk: PieceActionState }) {
  const worn = useStore(desk.tryOn);
  const { quote, selection } = desk;
  const barHeight = useStore(desk.barHeight);
  const hasBar = useStore(selection).size > 0;
  const clear = () => {
    quote.set(null);
    selection.set(new Map());
  };
  return (
    <>
      <SavedNote note={desk.note} below={hasBar ? BAR_BOTTOM + barHeight : 0} />
      <QuoteSheet q={useStore(quote)} onClose={() => quote.set(null)} onSent={clear} />
      <TryOnWeb
        piece={worn && { ...worn, title: pieceTitle(worn) }}
        image={(worn && pieceImages(worn)[0]) ?? ''}
        onClose={() => desk.tryOn.set(null)}
      />
    </>
  );
}
