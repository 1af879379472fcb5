/** "2026-09-05T09:30" gives "05/09/2026", whatever the device's time zone; '' for other forms. */
export function registerDate(value: string): string {
  const parts = value.slice(0, 10).split('-');
  return parts.length === 3 ? parts.reverse().join('/') : '';
}

export const counted = (count: number, noun: string) => `${count} ${noun}${count === 1 ? '' : 's'}`;

/** Joins the parts that aren't empty. */
export const dotted = (...parts: string[]) => parts.filter(Boolean).join(' · ');

export const QUEUED_TEXT =
  'Saved on this server. It will be sent to GoldLab automatically as soon as the register is reachable.';

export const MAYBE_SAVED =
  'No answer came back, so the proforma may have been saved. Look at the Proforma list first, before you save it again.';
