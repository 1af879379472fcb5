import { APP_KEY, APP_MODE } from '@/config';

/** Each firm's two apps, by app key, which is also an app's link scheme. */
const APPS: Partial<Record<string, { name: string; partner: string }>> = {
  'quenza-erp': { name: 'QUENZA ERP app', partner: 'quenza-customer' },
  'quenza-customer': { name: 'QUENZA customer app', partner: 'quenza-erp' },
  'velmora-erp': { name: 'Velmora ERP app', partner: 'qv-customer' },
  'qv-customer': { name: 'Velmora customer app', partner: 'velmora-erp' },
};

export const IS_ERP_BUILD = APP_MODE === 'reports' || APP_KEY.endsWith('-erp');

/** The paired app's key. */
export const switchTarget = () => APPS[APP_KEY]?.partner ?? null;

export const appName = (key: string | null) => APPS[key ?? '']?.name ?? 'other app';

/** The ticket of a switch link; empty for any other link. */
export function ticketOf(link: string): string {
  if (!/:\/\/switch\b/.test(link)) return '';
  try {
    return decodeURIComponent(/[?&]t=([^&#]*)/.exec(link)?.[1] ?? '');
  } catch {
    return '';
  }
}
