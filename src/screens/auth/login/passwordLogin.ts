import { actions } from '@/context/session/signIn';
import type { AuthResult } from '@/context/session/types';
import type { LoginGeo } from '@/net/storefront/session';

import type { RoleKey } from './roles';

export interface Credentials {
  email: string;
  password: string;
  /** Only administrators need a company code. */
  company: string;
}

/** Signs in on the role's server; a role without one signs in to the shop. */
export async function passwordLogin(
  role: RoleKey,
  { email, password, company }: Credentials,
  geo: LoginGeo,
): Promise<AuthResult> {
  const storeLogin = () => actions.login(email, password, { ...geo, role: 'customer' });
  if (role === 'admin') return actions.erpLogin(company, email, password, { ...geo });
  if (role !== 'hrm') return storeLogin();
  const { workplaceLogin } = await import('./workplace');
  return workplaceLogin(email, password, geo, storeLogin);
}
