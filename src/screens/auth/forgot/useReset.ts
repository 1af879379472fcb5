/*
 * Drives a password reset through two requests. `sendCode` asks for a code and moves to the second
 * step. `doReset` sends the code with the new password and finishes the sign-in. Both return null
 * on success or an error for the form to show.
 */
import { useState } from 'react';

import { useSession } from '@/context/app';
import { useForm, type FormError } from '@/ui/forms/useForm';

import { useFinishSignIn } from '../useFinishSignIn';

type FormValues = { email: string; code: string; password: string };
type SubmitResult = Promise<FormError<keyof FormValues> | null>;

/** Two steps: the email address, then the emailed code with a new password. */
export function useReset() {
  const { forgotPassword, resetPassword } = useSession();
  const finish = useFinishSignIn();
  const [step, setStep] = useState<'email' | 'code'>('email');
  const [info, setInfo] = useState('');
  const [resending, setResending] = useState(false);

  const sendCode = async ({ email }: FormValues): SubmitResult => {
    // Cleared first, so a failed resend doesn't leave the earlier success notice standing.
    setInfo('');
    if (!email) return { text: 'Please enter your email.', fields: ['email'] };
    const result = await forgotPassword(email.trim());
    if (!result.ok) return { text: result.message || 'Could not send the code.' };
    setStep('code');
    setInfo('A reset code has been sent to your email.');
    return null;
  };

  const doReset = async ({ email, code, password }: FormValues): SubmitResult => {
    if (!code.trim()) return { text: 'Enter the 6-digit code.', fields: ['code'] };
    // Counted and sent as typed, unlike the email and code, which are trimmed. Five characters
    // fail and six pass.
    if (password.length < 6) {
      return { text: 'Password must be at least 6 characters.', fields: ['password'] };
    }
    const result = await resetPassword({ email: email.trim(), otp: code.trim(), password });
    if (!result.ok) return { text: result.message ?? '' };
    finish('Main');
    return null;
  };

  const isEmailStep = step === 'email';
  // The submit handler and the list of field names switch together with the step.
  const form = useForm<FormValues>(
    { email: '', code: '', password: '' },
    isEmailStep ? sendCode : doReset,
    isEmailStep ? ['email'] : ['code', 'password'],
  );
  // Bypasses the form's submit, which now means `doReset`, and so needs its own busy flag and sets
  // the error itself.
  const resend = async () => {
    form.setError(null);
    setResending(true);
    form.setError(await sendCode(form.values));
    setResending(false);
  };
  const busy = form.busy || resending;
  return { form, busy, isEmailStep, info, resend, backToEmail: () => setStep('email') };
}
