import type { ScanProfile } from './profiles';
import type { PrintedTag } from '../tagText/readTagText';

/** What the scanner shows of a found piece; the caller's other fields come back in `onConfirm`. */
export interface ScanCard {
  name: string;
  code?: string;
  sub?: string;
  /** A formatted amount. */
  price?: string | null;
  thumbnail?: string;
}

export interface ScanOptions<Card extends ScanCard> {
  /** Looks a code up. Null shows the not-found card; a thrown `Failure` its message and "Retry". */
  resolve: (code: string, tag: PrintedTag | null) => Promise<Card | null | undefined>;
  onConfirm: (found: Card, code: string, tag: PrintedTag | null) => void;
  /** Confirms a found piece without showing its card. */
  autoConfirm?: boolean;
  /** Scans on after a confirmation; otherwise the caller closes the scanner. */
  stayOpen?: boolean;
  strict?: ScanProfile | null;
}

export interface LogEntry {
  id: number;
  value: string;
  type: string;
  verdict: string;
  at: number;
  len: number;
}

export interface ScannerState<Card extends ScanCard = ScanCard> {
  phase: 'scan' | 'detected' | 'found' | 'miss' | 'failed';
  code: string;
  /** The barcode's type, "printed text", or "" for a typed code. */
  type: string;
  found: Card | null;
  /** Why the lookup failed. */
  error: string;
  tag: PrintedTag | null;
  /** The text in the typing bar; null while it is closed. */
  typed: string | null;
  isCapturing: boolean;
  isReadingTag: boolean;
  /** The last picture or typed code was refused. */
  showsPhotoHint: boolean;
  flash: string;
  /** Newest first. */
  log: LogEntry[];
}
