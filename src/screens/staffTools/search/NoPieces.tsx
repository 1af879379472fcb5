import { useStore } from '@/lib/store';
import type { ExhibitionItem } from '@/screens/staffPieces';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import type { IconName } from '@/ui/Icon';

import type { PieceSearch } from './pieceSearch';

interface NoPiecesProps<Piece extends ExhibitionItem> {
  search: PieceSearch<Piece>;
  icon: IconName;
  /** Shown while nothing is typed. */
  title: string;
  message: string;
}

/** The empty state of a list of pieces: searching, failed, nothing found or a hint. */
export function NoPieces<Piece extends ExhibitionItem>(props: NoPiecesProps<Piece>) {
  const { search, icon, title, message } = props;
  const { text, isSearching, error } = useStore(search.state);
  if (isSearching) return <FeedbackState loading title="Searching…" />;
  if (error) {
    return <FeedbackState error message={error} onRetry={search.repeat} />;
  }
  return (
    <FeedbackState icon={icon} title={text.trim() ? 'No matches found' : title} message={message} />
  );
}
