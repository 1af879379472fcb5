import type { AppConfig, StoreConfig } from '@/context/config/types';
import type { ContactButton } from '@/ui/contactChannels';

export const DIRECT_CHANNELS = new Map([
  ['whatsapp', 'WhatsApp'],
  ['call', 'Call us'],
  ['sms', 'SMS'],
  ['line', 'LINE'],
  ['telegram', 'Telegram'],
  ['messenger', 'Messenger'],
  ['email', 'Email'],
]);

export const SOCIAL_CHANNELS = new Map([
  ['instagram', 'Instagram'],
  ['facebook', 'Facebook'],
]);

/** The buttons of these channels, each with the server's label or else the default one. */
export const buttonsOf = (buttons: ContactButton[], labels: Map<string, string>) =>
  buttons.flatMap((button) => {
    const label = labels.get(button.channel);
    return label ? { ...button, label: button.label || label } : [];
  });

export type Company = ReturnType<typeof companyOf>;

/** The published channels win over the configuration's contact details. */
export function companyOf(buttons: ContactButton[], config: AppConfig, store: StoreConfig | null) {
  const details = store?.contact ?? config.contact;
  const target = (channel: string) => buttons.find((button) => button.channel === channel)?.target;
  return {
    name: store?.website_name || config.app.app_name || 'Q&V Diamond Jewellery',
    tagline: store?.tagline || 'Fine Diamond Jewellery',
    phone: target('call') ?? target('whatsapp') ?? details.phone,
    email: target('email') ?? details.email,
    address: target('maps') ?? details.address,
  };
}

export const withTopic = (message: string, topic: string) =>
  message.includes(topic) ? message : `I need help with: ${topic}. ${message}`.trim();
