/**
 * The ERP API client. Using this module builds hundreds of methods, so whatever runs at startup
 * imports from `./core`.
 */
import { account } from './account';
import { assistant } from './assistant';
import { chat } from './chat';
import { ereq } from './core';
import { customers } from './customers';
import { documents } from './documents';
import { notes } from './notes';
import { planner } from './planner';
import { printing } from './printing';
import { reports } from './reports';
import { stock } from './stock';
import { vouchers } from './vouchers';

export { ERP_BASE } from '@/config';
export { ereq, getErpToken, loadErpToken, newIdemKey, onErpAuthExpired, setErpToken } from './core';
export { ensureMyPricing, getErpImpersonation, getErpUserId, getMyPricing } from './user';

export const erpapi = {
  _req: ereq,
  ...account,
  ...reports,
  ...stock,
  ...customers,
  ...documents,
  ...printing,
  ...chat,
  ...notes,
  ...planner,
  ...assistant,
  ...vouchers,
};
