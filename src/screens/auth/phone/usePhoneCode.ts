/*
 * Runs phone sign-in as a two-step form whose submit handler changes with the step. Sending the
 * code moves to the code step and records who sent it: a Firebase confirmation, or null for the
 * server. Verifying then follows that same path, and a good result calls `onDone`. Failures come
 * back as form errors, which leave the step as it is.
 */
import { useEffect, useState } from 'react';

import { useConfig, useSession } from '@/context/app';
import type { AuthResult } from '@/context/session/types';
import { useForm, type FormError } from '@/ui/forms/useForm';

import { configureFirebase, fbSendOtp, firebaseReady, type Confirmation } from './firebase';
import { isPhoneNumber, toE164 } from './phoneNumber';

export const VERIFIER_ID = 'qv-recaptcha';

type FormValues = { number: string; code: string };
type SubmitResult = Promise<FormError<keyof FormValues> | null>;

/** Two steps: the mobile number, then the code sent to it. */
export function usePhoneCode(onDone: () => void) {
  const { phoneSendOtp, phoneVerifyOtp, phoneFirebaseLogin } = useSession();
  const { settings } = useConfig().config;
  // A setting of only spaces trims to an empty string, which `||` replaces with "+91" where `??`
  // would keep it.
  const countryCode = settings.firebase_country_code?.trim() || '+91';
  const [step, setStep] = useState<keyof FormValues>('number');
  const [info, setInfo] = useState('');
  // This value, not `firebaseReady`, decides who checks the code, so a code is checked by
  // whichever side sent it.
  const [pending, setPending] = useState<Confirmation | null>(null);
  useEffect(() => void configureFirebase(settings), [settings]);

  // Returns null, the form's value for "no error", so that `send` can return the call directly.
  const showCodeStep = (message: string, confirmation: Confirmation | null = null) => {
    setPending(confirmation);
    setInfo(message);
    setStep('code');
    return null;
  };

  const send = async ({ number }: FormValues): SubmitResult => {
    if (!isPhoneNumber(number)) {
      return { text: 'Please enter a valid mobile number.', fields: ['number'] };
    }
    try {
      if (firebaseReady()) {
        const phone = toE164(number, countryCode);
        const confirmation = await fbSendOtp(phone, VERIFIER_ID);
        return showCodeStep(`An OTP was sent via SMS to ${phone}.`, confirmation);
      }
      // The server gets the number as typed, only trimmed; the international form is for Firebase.
      const result = await phoneSendOtp(number.trim());
      if (result.ok) return showCodeStep('A 6-digit code was sent to your mobile.');
      return { text: result.message || 'Could not send the code.' };
    } catch (error) {
      const reason = error instanceof Error && error.message;
      return { text: reason || 'Could not send the code. Check the number / Firebase setup.' };
    }
  };

  const verifyCode = async (number: string, code: string): Promise<AuthResult> => {
    if (!pending) return phoneVerifyOtp(number, code);
    const { user } = await pending.confirm(code);
    return phoneFirebaseLogin(await user.getIdToken());
  };

  const verify = async ({ number, code }: FormValues): SubmitResult => {
    if (!code.trim()) return { text: 'Enter the 6-digit code.', fields: ['code'] };
    try {
      const result = await verifyCode(number.trim(), code.trim());
      const fallback = pending ? 'Verification failed.' : 'Invalid or expired code.';
      if (!result.ok) return { text: result.message || fallback };
    } catch {
      // Rejections from `confirm` or from a sign-in call end here; a result whose `ok` is false
      // was answered above.
      return { text: 'Invalid or expired code. Please try again.' };
    }
    onDone();
    return null;
  };

  const form = useForm<FormValues>({ number: '', code: '' }, step === 'number' ? send : verify, [
    step,
  ]);

  // Keeps the number, so the user can correct it, but drops the code, the error and the
  // confirmation of the old attempt.
  const startOver = () => {
    form.setValue('code', '');
    form.setError(null);
    setInfo('');
    setPending(null);
    setStep('number');
  };
  const phone = toE164(form.values.number, countryCode);
  return { form, step, info, countryCode, phone, startOver };
}
