/*
 * Joins the ways to sign in behind one object for the login page. Password, fingerprint and face
 * share one attempt, and so one busy flag and one message. A password sign-in gets the position,
 * calls the server for the role, and lets the fingerprint and face parts act before the portal
 * opens.
 */
import { useState } from 'react';

import { APP_MODE } from '@/config';
import { useConfig } from '@/context/app';
import { useForm, type FormError } from '@/ui/forms/useForm';

import { getLoginGeo } from './loginGeo';
import { passwordLogin } from './passwordLogin';
import { rolesFor, type LoginRole } from './roles';
import { useAttempt } from './useAttempt';
import { useFace } from '../face/useFace';
import { useFingerprint } from '../fingerprint/useFingerprint';
import { useFinishSignIn } from '../useFinishSignIn';

/** Signing in with a password, a fingerprint or a face, in each of the roles that this build has. */
export function useSignIn(requestedRole?: string) {
  const { erpCcode } = useConfig();
  const finish = useFinishSignIn();
  const [{ roles, first }] = useState(() => rolesFor(APP_MODE, requestedRole));
  const [role, setRole] = useState(first);
  // Changes nothing: every session outlasts the app.
  const [remember, setRemember] = useState(true);
  const attempt = useAttempt();
  const fingerprint = useFingerprint(roles, attempt);
  const face = useFace(role, attempt);

  const signIn = async (email: string, password: string) => {
    const credentials = { email, password, company: erpCcode };
    // The position is awaited first, so the request can be held up by it; getLoginGeo asks with a
    // limit of 4500 ms by default.
    const result = await passwordLogin(role.key, credentials, await getLoginGeo());
    // The returned text becomes the message that attempt.run shows.
    if (!result.ok) return result.message;
    // A portal in the result wins over the role's own and skips both enrolment steps.
    if (result.portal) return finish(result.portal);
    await fingerprint.afterPasswordLogin(email, role.key, result.token);
    const isEnrolling = await face.afterPasswordLogin(credentials, result.token);
    // While a face is being enrolled the page has to stay open, so the portal isn't opened here.
    if (!isEnrolling) finish(role.portal);
  };

  const submitRaw = async (values: FormValues): Promise<FormError<keyof FormValues> | null> => {
    // These two sign in inside their portal.
    if (role.key === 'rider' || role.key === 'onboarding') {
      // This comes before validation, so empty fields don't hold these roles back.
      finish(role.portal);
      return null;
    }
    // An email of blanks alone counts as missing, but the password goes on as typed, since spaces
    // may belong to it.
    const email = values.email.trim();
    const missing = validate({ ...values, email });
    if (missing) attempt.setMessage(missing.text);
    else await attempt.run(() => signIn(email, values.password));
    // Null means only that both fields were filled: a refused sign-in shows through
    // attempt.message instead.
    return missing;
  };
  const form = useForm<FormValues>({ email: '', password: '' }, submitRaw);

  return {
    roles,
    role,
    remember,
    setRemember,
    form,
    fingerprint,
    face,
    busy: attempt.busy,
    message: attempt.message,
    // The message and the field error belong to the previous role, so both go, while the typed
    // values are left as they are.
    choose(next: LoginRole) {
      setRole(next);
      attempt.setMessage('');
      form.setError(null);
    },
  };
}

type FormValues = { email: string; password: string };

function validate(values: FormValues): FormError<keyof FormValues> | null {
  const fields = (['email', 'password'] as const).filter((name) => !values[name]);
  return fields.length ? { text: 'Please enter email and password.', fields } : null;
}
