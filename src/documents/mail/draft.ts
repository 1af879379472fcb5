import { erpapi } from '@/net/erp';
import { asFlag, asRecord, firstText } from '@/net/reading';
import { api } from '@/net/storefront';

import type { CatalogueEntry } from '../erpCatalogue/entry';
import { money } from '../erpCatalogue/rows';

export interface MailDraft {
  subject: string;
  body: string;
}

interface DraftOptions {
  what?: string;
  details?: string;
  /** The sending firm's name. */
  brand?: string;
  to?: string;
  /** The user's own instructions. */
  hint?: string;
  lang?: string;
  tone?: string;
  attachments?: readonly { filename?: string; name?: string }[];
}

const MAX_NAMED_FILES = 6;

export function aiComposeMail(options: DraftOptions): Promise<MailDraft> {
  const { what = '', details, brand = '', to, hint, lang, attachments = [] } = options;
  const tone = options.tone || 'professional';
  const files = attachments
    .map(({ filename, name }) => filename || name)
    .filter(Boolean)
    .slice(0, MAX_NAMED_FILES)
    .join(', ');
  const prompt = [
    `Write a short, warm, ${tone} ${lang || 'English'} business e-mail from ${brand || 'our company'}${to ? ` to ${to}` : ''}.`,
    what && `It is about: ${what}.`,
    details && `Context: ${details}.`,
    files && `Attached to the mail: ${files}.`,
    hint && `Extra instructions from the sender: ${hint}.`,
    'Do not invent prices, dates, names or terms that are not given above.',
    'Reply ONLY with:\nSubject: <subject line>\n\n<email body, 4-8 lines, no placeholders like [Name]>',
  ];
  const fallbackSubject = what.slice(0, 90) || `${brand} — message`;
  return requestDraft(prompt.filter(Boolean).join(' '), tone, fallbackSubject);
}

interface CatalogueDraftOptions extends Pick<DraftOptions, 'brand' | 'to' | 'hint' | 'lang'> {
  entry?: CatalogueEntry;
  showPrices?: boolean;
}

const MAX_NAMED_PIECES = 12;

/** Drafts the mail that sends a catalogue. */
export function aiComposeEmail(options: CatalogueDraftOptions): Promise<MailDraft> {
  const { entry, brand, to, hint, lang, showPrices = true } = options;
  const pieces = (entry?.items ?? [])
    .slice(0, MAX_NAMED_PIECES)
    .map(({ name, design, gold_karat, price }) =>
      [
        name,
        design && `(${design})`,
        gold_karat,
        showPrices && price && `– ${money(price, entry?.cur)}`,
      ]
        .filter(Boolean)
        .join(' '),
    )
    .join('; ');
  const prompt = [
    `Write a short, warm, professional ${lang || 'English'} sales e-mail from ${brand || 'our jewellery house'} to a client`,
    to && `(${to})`,
    `sending them our jewellery catalogue "${entry?.name ?? 'Catalogue'}"`,
    `(${entry?.count ?? 0} pieces${pieces && `: ${pieces}`}) as a PDF attachment.`,
    hint && `Extra instructions: ${hint}.`,
    'Invite them to reply for prices, sizes or a visit.',
    'Reply ONLY with:\nSubject: <subject line>\n\n<email body, 5-8 lines, no placeholders like [Name]>',
  ];
  const fallbackSubject = `${brand || 'Jewellery'} catalogue — ${entry?.name ?? ''}`;
  return requestDraft(prompt.filter(Boolean).join(' '), 'professional', fallbackSubject);
}

/** Sends a prompt to the ERP's assistant, then to the chat's rewriting service. */
async function requestDraft(prompt: string, tone: string, fallbackSubject: string) {
  const text = (await askAssistant(prompt)) || (await askRewriter(prompt, tone));
  if (!text) throw new Error('AI not available right now.');
  return parseDraft(text, fallbackSubject);
}

async function askAssistant(prompt: string) {
  const response = asRecord(await api.erpAi(prompt, []));
  return asFlag(response.success) ? firstText(response, 'reply') : '';
}

async function askRewriter(prompt: string, tone: string) {
  const response = asRecord(await erpapi.erpChatRewrite(prompt, tone));
  return asFlag(response.ok) ? firstText(response, 'text') : '';
}

const SUBJECT_LINE = /^\s*subject[ \t]*:\s*(.+)$/im;

export function parseDraft(text: string, fallbackSubject: string): MailDraft {
  const subject = SUBJECT_LINE.exec(text)?.[1] ?? fallbackSubject;
  return { subject: subject.trim(), body: text.replace(SUBJECT_LINE, '').trim() };
}
