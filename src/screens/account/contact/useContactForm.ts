import { useState } from 'react';

import { useSession } from '@/context/app';
import { api } from '@/net/storefront';
import { ensureSuccess } from '@/ui/data/succeeded';
import { unconfirmed } from '@/ui/data/unconfirmed';
import { Failure } from '@/ui/data/unwrap';
import { useWrite } from '@/ui/data/useWrite';
import { useForm } from '@/ui/forms/useForm';

import { withTopic } from './contact';

async function send(typed: Record<'name' | 'email' | 'phone' | 'message', string>) {
  const [name, message] = [typed.name.trim(), typed.message.trim()];
  const [email, phone] = [typed.email.trim(), typed.phone.trim()];
  if (!name || !message || !(email || phone))
    throw new Failure('Please add your name, a message, and an email or phone.');
  const response = await api.contact({ name, email, phone, message, source: 'app_contact' });
  ensureSuccess(
    response.success === true,
    response,
    'Could not send right now — please use a contact option above.',
  );
}

export type ContactForm = ReturnType<typeof useContactForm>;

export function useContactForm() {
  const { user } = useSession();
  const [outcome, setOutcome] = useState<'sent' | 'failed' | null>(null);
  const sending = useWrite(send, { unconfirmed: unconfirmed('your message', 'sent') });
  const form = useForm(
    {
      name: user?.name ?? '',
      email: user?.email ?? '',
      phone: user?.phone ?? '',
      message: '',
    },
    async (values) => {
      setOutcome((await sending.run(values)) ? 'sent' : 'failed');
      return null;
    },
  );
  return {
    ...form,
    sent: outcome === 'sent',
    error: (outcome === 'failed' && sending.error) || '',
    addTopic(topic: string) {
      form.setValue('message', withTopic(form.values.message, topic));
      if (outcome === 'failed') setOutcome(null);
    },
  };
}
