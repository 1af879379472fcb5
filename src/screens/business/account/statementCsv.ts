/*
 * Turns a loaded statement into CSV text and shares it from the device. statementFile builds the
 * name and the text without touching storage, and csv writes them to a temporary file, shares
 * that, and shows a failure in an alert instead of rejecting.
 */
import { errorText } from '@/lib/errors';
import { showAlert } from '@/platform/alerts';
import { writeTemporary } from '@/platform/files';
import { canShareFiles, openShareSheet, openTextShare } from '@/platform/share';

import type { BizStatement } from './account';

const HEADER = ['Date', 'Type', 'Particulars', 'Debit', 'Credit', 'Balance'];
/**
 * A quote inside a cell is doubled, and the outer quotes keep commas and line breaks within it: a
 * "b", c becomes "a ""b"", c".
 */
const quoted = (cell: string) => `"${cell.replaceAll('"', '""')}"`;

export function statementFile({ from, to, rows }: BizStatement) {
  const lines = rows.map((row) => [
    row.date,
    row.type,
    row.particulars,
    row.debit,
    row.credit,
    row.balance,
  ]);
  // In the name, each run of characters other than letters, digits, _, . and - becomes one
  // underscore, so 01/04 turns into 01_04.
  return {
    name: `statement_${from}_${to}.csv`.replace(/[^\w.-]+/g, '_'),
    text: [HEADER, ...lines].map((cells) => cells.map(quoted).join(',')).join('\n'),
  };
}

/** Shares the whole period's ledger as a file, or as text where files can't be shared. */
export async function csv(statement: BizStatement): Promise<void> {
  const { name, text } = statementFile(statement);
  try {
    const uri = await writeTemporary(name, text);
    if (await canShareFiles()) {
      const uti = 'public.comma-separated-values-text';
      await openShareSheet({ uri, name, mime: 'text/csv', title: name, uti });
    } else {
      await openTextShare(text, name);
    }
  } catch (error) {
    showAlert('Could not export', errorText(error));
  }
}
