/*
 * Holds the sign-up state and sends the registration. submit validates first, then registers, and
 * returns an error for the form to show or null on success. The accepted flag lives beside the
 * form because it is not a text field.
 */
import { useState } from 'react';

import { useConfig, useSession } from '@/context/app';
import { useForm } from '@/ui/forms/useForm';

import { signupRules, validateSignup, type SignupValues } from './signup';

const EMPTY: SignupValues = { name: '', email: '', phone: '', password: '', confirmation: '' };

export function useSignup() {
  const { register } = useSession();
  const { feat, moduleConfig } = useConfig();
  const [accepted, setAccepted] = useState(false);
  const [createdEmail, setCreatedEmail] = useState('');
  const rules = signupRules((feature) => feat('signup', feature), moduleConfig('signup'));

  const submit = async (values: SignupValues) => {
    const error = validateSignup(values, accepted, rules);
    if (error) return error;
    const email = values.email.trim();
    // Name, email and phone are trimmed, but the password is sent exactly as typed.
    const result = await register({
      name: values.name.trim(),
      email,
      password: values.password,
      phone: rules.hasPhone ? values.phone.trim() : '',
    });
    if (!result.ok) return { text: result.message ?? '' };
    setCreatedEmail(email);
    return null;
  };

  // Leaves out hidden fields; without the phone feature the list is name, email, password and
  // confirmation.
  const fields = (Object.keys(EMPTY) as (keyof SignupValues)[]).filter(
    (name) =>
      (name !== 'phone' || rules.hasPhone) && (name !== 'confirmation' || rules.hasConfirmation),
  );
  return { form: useForm(EMPTY, submit, fields), rules, accepted, setAccepted, createdEmail };
}
