import { useState } from 'react';

import { APP_MODE } from '@/config';
import { useConfig, useSession } from '@/context/app';
import type { AuthResult } from '@/context/types';
import { takeAuthNotice } from '@/net/authNotice';
import { useForm, type Refusal } from '@/ui/forms/useForm';
import { useNav } from '@/ui/navigation/nav';

import { getLoginGeo } from './loginGeo';
import { rolesFor, type LoginRole } from './roles';

/** Signing in with a password, in each of the roles that this build has. */
export function useSignIn(asked?: string) {
  const { login, erpLogin } = useSession();
  const { erpCcode } = useConfig();
  const nav = useNav();
  const [{ roles, first }] = useState(() => rolesFor(APP_MODE, asked));
  const [role, setRole] = useState(first);
  // Why the last session ended; it is told once.
  const [notice, setNotice] = useState(() => takeAuthNotice());

  const attempt = async (email: string, password: string): Promise<AuthResult> => {
    const where = await getLoginGeo();
    const storeLogin = (as: LoginRole['key']) => login(email, password, { ...where, role: as });
    if (role.key === 'admin') return erpLogin(erpCcode, email, password, { ...where });
    if (role.key !== 'hrm') return storeLogin(role.key);
    const { workplaceLogin } = await import('./workplace');
    return workplaceLogin(email, password, where, storeLogin);
  };

  const submitRaw = async (typed: Typed): Promise<Refusal<keyof Typed> | null> => {
    setNotice('');
    // These two sign in inside their portal.
    if (role.key === 'rider' || role.key === 'onboarding') {
      nav?.reset(role.portal);
      return null;
    }
    const email = typed.email.trim();
    const missing = missingIn({ ...typed, email });
    if (missing) return missing;
    const result = await attempt(email, typed.password);
    if (!result.ok) return { text: result.message ?? '' };
    nav?.reset(result.portal ?? role.portal);
    return null;
  };
  const form = useForm<Typed>({ email: '', password: '' }, submitRaw);

  return {
    roles,
    role,
    form,
    message: form.refusal?.text ?? notice,
    choose(next: LoginRole) {
      setRole(next);
      setNotice('');
      form.refuse(null);
    },
  };
}

type Typed = { email: string; password: string };

function missingIn(typed: Typed): Refusal<keyof Typed> | null {
  const fields = (['email', 'password'] as const).filter((name) => !typed[name]);
  return fields.length ? { text: 'Please enter email and password.', fields } : null;
}
