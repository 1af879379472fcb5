import { useState } from 'react';

import { APP_MODE } from '@/config';
import { useConfig, useSession } from '@/context/app';
import type { AuthResult } from '@/context/session/types';
import { consumeAuthNotice } from '@/net/authNotice';
import { useForm, type FormError } from '@/ui/forms/useForm';
import { useNav } from '@/ui/navigation/nav';

import { getLoginGeo } from './loginGeo';
import { rolesFor, type LoginRole } from './roles';

/** Signing in with a password, in each of the roles that this build has. */
export function useSignIn(requestedRole?: string) {
  const { login, erpLogin } = useSession();
  const { erpCcode } = useConfig();
  const nav = useNav();
  const [{ roles, first }] = useState(() => rolesFor(APP_MODE, requestedRole));
  const [role, setRole] = useState(first);
  // Why the last session ended; shown once.
  const [notice, setNotice] = useState(() => consumeAuthNotice());

  const attempt = async (email: string, password: string): Promise<AuthResult> => {
    const geo = await getLoginGeo();
    const storeLogin = (as: LoginRole['key']) => login(email, password, { ...geo, role: as });
    if (role.key === 'admin') return erpLogin(erpCcode, email, password, { ...geo });
    if (role.key !== 'hrm') return storeLogin(role.key);
    const { workplaceLogin } = await import('./workplace');
    return workplaceLogin(email, password, geo, storeLogin);
  };

  const submitRaw = async (values: FormValues): Promise<FormError<keyof FormValues> | null> => {
    setNotice('');
    // These two sign in inside their portal.
    if (role.key === 'rider' || role.key === 'onboarding') {
      nav?.reset(role.portal);
      return null;
    }
    const email = values.email.trim();
    const missing = validate({ ...values, email });
    if (missing) return missing;
    const result = await attempt(email, values.password);
    if (!result.ok) return { text: result.message ?? '' };
    nav?.reset(result.portal ?? role.portal);
    return null;
  };
  const form = useForm<FormValues>({ email: '', password: '' }, submitRaw);

  return {
    roles,
    role,
    form,
    message: form.error?.text ?? notice,
    choose(next: LoginRole) {
      setRole(next);
      setNotice('');
      form.setError(null);
    },
  };
}

type FormValues = { email: string; password: string };

function validate(values: FormValues): FormError<keyof FormValues> | null {
  const fields = (['email', 'password'] as const).filter((name) => !values[name]);
  return fields.length ? { text: 'Please enter email and password.', fields } : null;
}
