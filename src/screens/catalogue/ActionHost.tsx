import { useStore } from '@/context/store';
import { TryOnWeb } from '@/screens/product';

import type { Desk } from './actions';
import { pieceImages, pieceTitle } from './piece';
import { QuoteSheet } from './QuoteSheet';
import { SavedNote } from './SavedNote';

/** What the actions of a page's pieces open above it. */
export function ActionHost({ desk }: { desk: Desk }) {
  const worn = useStore(desk.tryOn);
  const { quote, selection } = desk;
  const clear = () => {
    quote.set(null);
    selection.set(new Map());
  };
  return (
    <>
      <SavedNote note={desk.note} />
      <QuoteSheet q={useStore(quote)} onClose={() => quote.set(null)} onSent={clear} />
      <TryOnWeb
        piece={worn && { ...worn, title: pieceTitle(worn) }}
        image={(worn && pieceImages(worn)[0]) ?? ''}
        onClose={() => desk.tryOn.set(null)}
      />
    </>
  );
}
