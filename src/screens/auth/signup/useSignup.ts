import { useState } from 'react';

import { useConfig, useSession } from '@/context/app';
import { useForm } from '@/ui/forms/useForm';

import { rulesOf, whyNot, type Details } from './signup';

const EMPTY: Details = { name: '', email: '', phone: '', password: '', confirmation: '' };

export function useSignup() {
  const { register } = useSession();
  const { feat, moduleConfig } = useConfig();
  const [accepted, setAccepted] = useState(false);
  /** The address of the new account, once there is one. */
  const [created, setCreated] = useState('');
  const rules = rulesOf((part) => feat('signup', part), moduleConfig('signup'));

  const submit = async (typed: Details) => {
    const reason = whyNot(typed, accepted, rules);
    if (reason) return reason;
    const email = typed.email.trim();
    const result = await register({
      name: typed.name.trim(),
      email,
      password: typed.password,
      phone: rules.hasPhone ? typed.phone.trim() : '',
    });
    if (!result.ok) return { text: result.message ?? '' };
    setCreated(email);
    return null;
  };

  const fields = (Object.keys(EMPTY) as (keyof Details)[]).filter(
    (name) =>
      (name !== 'phone' || rules.hasPhone) && (name !== 'confirmation' || rules.hasConfirmation),
  );
  return { form: useForm(EMPTY, submit, fields), rules, accepted, setAccepted, created };
}
