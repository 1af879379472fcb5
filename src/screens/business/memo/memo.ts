import {
  asId,
  asList,
  asNumber,
  asRecord,
  firstText,
  numbers,
  texts,
  type Fields,
} from '@/net/reading';

function readMemoPiece(value: unknown) {
  const row = asRecord(value);
  const { voucher_no, category, stock_id } = texts(row, 'voucher_no', 'category', 'stock_id');
  const code = firstText(row, 'design', 'item');
  return {
    /** Includes the memo's number, because a piece can be on two memos. */
    key: `${voucher_no}:${stock_id}`,
    voucher_no,
    category,
    code,
    ...texts(row, 'date', 'image'),
    ...numbers(row, 'quantity', 'returned', 'balance', 'days_out'),
    /** The piece as an item of a request. */
    item: {
      id: asId(row.stock_id),
      code,
      name: `${category} · memo ${voucher_no}`,
      qty: row.balance,
    },
  };
}
export type MemoPiece = ReturnType<typeof readMemoPiece>;

export const readMemoPieces = (response: Fields) => asList(response.memo, readMemoPiece);

export interface Memo {
  no: string;
  date: string;
  pieces: MemoPiece[];
}

const NOT_NUMBERED = 2 ** 32 - 1;
const rank = ({ no }: Memo) =>
  /^(0|[1-9]\d*)$/.test(no) ? Math.min(asNumber(no, NOT_NUMBERED), NOT_NUMBERED) : NOT_NUMBERED;

/** Memos with a plain whole number come first, ascending; the others keep the server's order. */
export function groupByMemo(pieces: readonly MemoPiece[]): Memo[] {
  const memos = new Map<string, Memo>();
  for (const piece of pieces) {
    const memo = memos.get(piece.voucher_no) ?? {
      no: piece.voucher_no,
      date: piece.date,
      pieces: [],
    };
    memo.pieces.push(piece);
    memos.set(memo.no, memo);
  }
  return [...memos.values()].sort((a, b) => rank(a) - rank(b));
}
