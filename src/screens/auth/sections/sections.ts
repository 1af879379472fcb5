/*
 * Describes the sections and relates them to routes, tokens and the server's answer. Marketing has
 * no token or route of its own: it lives in the ERP portal and is recognised by the name of the
 * portal's screen.
 */
import { asList, asText, type Fields } from '@/net/reading';
import type { IconName } from '@/ui/Icon';

/** Which server a token is for. */
export type TokenKind = 'erp' | 'customer' | 'hrm';
export type SectionKey = TokenKind | 'marketing';

export interface Section {
  key: SectionKey;
  label: string;
  sub: string;
  icon: IconName;
  route: 'ErpPortal' | 'Main' | 'HrmPortal';
  params?: { initial: string };
}

/**
 * The menu shows its rows in this order, whatever the order in the server's answer.
 */
export const SECTIONS: readonly Section[] = [
  {
    key: 'erp',
    label: 'ERP',
    sub: 'Business · reports · stock',
    icon: 'briefcase-outline',
    route: 'ErpPortal',
  },
  {
    key: 'customer',
    label: 'Customer app',
    sub: 'Shop exactly as customers see it',
    icon: 'storefront-outline',
    route: 'Main',
  },
  {
    key: 'hrm',
    label: 'HRMS',
    sub: 'Attendance · leave · payroll',
    icon: 'people-outline',
    route: 'HrmPortal',
  },
  {
    key: 'marketing',
    label: 'Marketing',
    sub: 'AI content, campaigns, social, email, WhatsApp',
    icon: 'megaphone-outline',
    route: 'ErpPortal',
    params: { initial: 'MktHome' },
  },
];

export const kindOf = (key: SectionKey): TokenKind => (key === 'marketing' ? 'erp' : key);

export function sectionAt(route: string, erpScreen: string): SectionKey {
  // 'MktHome' counts as marketing, but 'Mktg' would not, because a capital must follow the prefix.
  if (route === 'ErpPortal') return /^Mkt[A-Z]/.test(erpScreen) ? 'marketing' : 'erp';
  // Any route outside the two portals counts as the customer app.
  return route === 'HrmPortal' ? 'hrm' : 'customer';
}

/** A server that isn't `platform_aware` doesn't list marketing, which comes with the ERP. */
export function readAllowedSections(response: Fields): string[] {
  const keys = asList(response.sections, (key) => asText(key) || null);
  const addsMarketing = keys.includes('erp') && !response.platform_aware;
  // ['erp'] becomes ['erp', 'marketing'] for such a server; the set keeps a marketing entry that
  // was already listed from appearing twice.
  return [...new Set(addsMarketing ? [...keys, 'marketing'] : keys)];
}
