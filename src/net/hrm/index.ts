/** The HRM API client. */
import { account } from './account';
import { attendance } from './attendance';
import { branding } from './branding';
import { engagement } from './engagement';
import { learning } from './learning';
import { payroll } from './payroll';
import { work } from './work';

export { HRM_BASE } from '@/config';
export { getHrmToken, hreq, loadHrmToken, setHrmToken } from './core';

/**
 * A later spread replaces an earlier method of the same name without an error, so names must stay
 * unique across these seven groups.
 */
export const hrm = {
  ...account,
  ...attendance,
  ...payroll,
  ...branding,
  ...engagement,
  ...work,
  ...learning,
};
