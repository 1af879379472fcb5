import { firstText } from '@/net/reading';
import { messageOf, type ApiResult } from '@/net/result';
import { api } from '@/net/storefront';
import { isLost } from '@/net/storefront/requestAll';
import { Failure } from '@/ui/data/unwrap';

import { readRegisterPiece, scannedFields, type RegisterPiece } from './items';
import { pieceCodes, printedMatchesPiece } from './matching';

interface RegisterMatch {
  piece: RegisterPiece;
  /** The piece's code line. */
  codes: string;
  /** The candidate that found it. */
  candidate: string;
  matchedCode: string;
  matchedBy: string;
}

/**
 * Asks the register for each candidate in turn, and passes over a piece whose model code
 * contradicts the item code printed on the tag. Throws a `Failure` when nothing was found and a
 * response got lost.
 */
export async function scanRegister(
  candidates: readonly (string | null | undefined)[],
  printedItemCode?: string | null,
): Promise<RegisterMatch | null> {
  let lost: ApiResult<'message'> | undefined;
  for (const candidate of new Set(candidates)) {
    if (!candidate) continue;
    const response = await api.hvScan(candidate);
    if (isLost(response)) lost = response;
    // Without a connection, each further candidate would wait out its time limit.
    if (response._network || response._timeout) break;
    if (!response.success) continue;
    const fields = scannedFields(response);
    const piece = readRegisterPiece(fields);
    if (printedMatchesPiece(printedItemCode, piece.codice_modello) === 'differs') continue;
    return {
      piece,
      codes: pieceCodes(fields),
      candidate,
      matchedCode: firstText(response, 'matched_code'),
      matchedBy: firstText(response, 'matched_by'),
    };
  }
  if (lost) throw new Failure(messageOf(lost, 'The search failed. Please try again.'), lost);
  return null;
}
