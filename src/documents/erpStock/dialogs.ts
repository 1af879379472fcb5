/** Confirmations for the staff's screens. Dismissing one resolves to false. */
import { firstText, type Fields } from '@/net/reading';
import { confirm } from '@/platform/confirm';

import { gpOf, profitAmount } from './pricing/profit';

export const askConfirm = (
  title?: string,
  message?: string,
  { confirmText = 'OK', destructive = false } = {},
): Promise<boolean> =>
  confirm(title || 'Please confirm', message ?? '', { yes: confirmText, destructive });

export const askDelete = (what: string, detail = ''): Promise<boolean> =>
  askConfirm(`Delete ${what}?`, [detail, 'This cannot be undone.'].filter(Boolean).join(' '), {
    confirmText: 'Delete',
    destructive: true,
  });

/** Android's alerts have no text field, so this always resolves like a cancelled prompt. */
export const askText = async (
  _title?: string,
  _message?: string,
  _options?: { placeholder?: string; secure?: boolean },
): Promise<string | undefined> => undefined;

const MAX_LISTED = 6;

/** Asks before going on with lines whose `net` is under their `cost`; true when there are none. */
export async function confirmBelowCost<Line extends Fields>(
  check: boolean | undefined,
  lines: readonly Line[] = [],
  nameOf = (line: Line) => firstText(line, 'name', 'item_code'),
): Promise<boolean> {
  if (!check) return true;
  const bullets = lines.flatMap((line) => {
    const g = gpOf(line.net, line.cost);
    return g?.below
      ? `• ${nameOf(line)}: ${profitAmount(g.net)} < cost ${profitAmount(g.cost)}`
      : [];
  });
  const count = bullets.length;
  if (!count) return true;
  const message = [
    `${count} ${count === 1 ? 'item is' : 'items are'} priced below cost:`,
    '',
    ...bullets.slice(0, MAX_LISTED),
    ...(count > MAX_LISTED ? [`…and ${count - MAX_LISTED} more`] : []),
    '',
    'Continue anyway?',
  ];
  return askConfirm('Below cost', message.join('\n'), {
    confirmText: 'Continue',
    destructive: true,
  });
}
