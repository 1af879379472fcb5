import { useEffect, useState } from 'react';

import { useConfig, useSession } from '@/context/app';
import type { AuthResult } from '@/context/types';
import { useForm, type Refusal } from '@/ui/forms/useForm';

import { configureFirebase, fbSendOtp, firebaseReady, type Confirmation } from './firebase';
import { isPhoneNumber, toE164 } from './phoneNumber';

export const VERIFIER_ID = 'qv-recaptcha';

type Typed = { number: string; code: string };
type Sent = Promise<Refusal<keyof Typed> | null>;

/** First the number, then the code that was sent to it. */
export function usePhoneCode(onDone: () => void) {
  const { phoneSendOtp, phoneVerifyOtp, phoneFirebaseLogin } = useSession();
  const { settings } = useConfig().config;
  const countryCode = settings.firebase_country_code?.trim() || '+91';
  const [step, setStep] = useState<keyof Typed>('number');
  const [info, setInfo] = useState('');
  const [pending, setPending] = useState<Confirmation | null>(null);
  useEffect(() => void configureFirebase(settings), [settings]);

  const goOn = (told: string, confirmation: Confirmation | null = null) => {
    setPending(confirmation);
    setInfo(told);
    setStep('code');
    return null;
  };

  const send = async ({ number }: Typed): Sent => {
    if (!isPhoneNumber(number)) {
      return { text: 'Please enter a valid mobile number.', fields: ['number'] };
    }
    try {
      if (firebaseReady()) {
        const phone = toE164(number, countryCode);
        const confirmation = await fbSendOtp(phone, VERIFIER_ID);
        return goOn(`An OTP was sent via SMS to ${phone}.`, confirmation);
      }
      const answer = await phoneSendOtp(number.trim());
      if (answer.ok) return goOn('A 6-digit code was sent to your mobile.');
      return { text: answer.message || 'Could not send the code.' };
    } catch (error) {
      const why = error instanceof Error && error.message;
      return { text: why || 'Could not send the code. Check the number / Firebase setup.' };
    }
  };

  const prove = async (number: string, code: string): Promise<AuthResult> => {
    if (!pending) return phoneVerifyOtp(number, code);
    const { user } = await pending.confirm(code);
    return phoneFirebaseLogin(await user.getIdToken());
  };

  const verify = async ({ number, code }: Typed): Sent => {
    if (!code.trim()) return { text: 'Enter the 6-digit code.', fields: ['code'] };
    try {
      const answer = await prove(number.trim(), code.trim());
      if (!answer.ok) return { text: answer.message || 'Invalid or expired code.' };
    } catch {
      return { text: 'Invalid or expired code. Please try again.' };
    }
    onDone();
    return null;
  };

  const form = useForm<Typed>({ number: '', code: '' }, step === 'number' ? send : verify, [step]);

  const startOver = () => {
    form.write('code', '');
    form.refuse(null);
    setInfo('');
    setPending(null);
    setStep('number');
  };
  const phone = toE164(form.values.number, countryCode);
  return { form, step, info, countryCode, phone, startOver };
}
