import { joined } from '@/lib/text';
import { asFlag, asId, asRecord, asText, type Fields, type Id } from '@/net/reading';

/** A parsed `ChatContext`. */
export interface Topic {
  kind: string;
  label: string;
  code: string;
  image: string;
  /** The piece that a tap on the topic opens. */
  productId: Id | null;
  docType: 'sales' | 'qo' | 'po' | undefined;
  /** The document that a tap on the topic opens. */
  docId: string;
  hasQuickQuestions: boolean;
  prefill: string;
  autosend: boolean;
  /** What is sent with each message. */
  context: Fields;
}

const DOC_TYPES = ['sales', 'qo', 'po'] as const;

export function readTopic(value: unknown): Topic | null {
  const fields = asRecord(value);
  if (fields !== value) return null;
  const kind = asText(fields.kind);
  const image = asText(fields.image);
  return {
    kind,
    label: asText(fields.label),
    code: asText(fields.code),
    image,
    productId: asId(fields.product_id || fields.stock_id || fields.ref || null),
    docType: DOC_TYPES.find((type) => type === fields.doc_type),
    docId: asText(fields.ref),
    hasQuickQuestions: kind === 'product' || !!(fields.stock_id || fields.ref),
    prefill: asText(fields.prefill),
    autosend: kind === 'product' && !asFlag(fields.no_autosend),
    context: image ? { ...fields, image: withoutToken(image) } : fields,
  };
}

/** The showroom's staff read the context, and must not get the customer's token with it. */
function withoutToken(url: string) {
  const start = url.indexOf('?');
  if (start < 0) return url;
  const params = url.slice(start + 1).split('&');
  const query = params.filter((param) => !/^(access_)?token=/i.test(param)).join('&');
  return url.slice(0, start) + (query && `?${query}`);
}

/** "Diamond Ring · R-104". */
export const topicLine = ({ label, code }: Topic) => joined(label, code !== label && code);

/** What the composer starts with. */
export function firstMessage(topic: Topic | null): string {
  if (!topic) return '';
  const { prefill, kind, code, label } = topic;
  if (prefill || kind !== 'product' || !(code || label)) return prefill;
  const name = label && label !== code ? ` (${label})` : '';
  const text = `Hi, I'm interested in ${code}${name}. Could you share the details and price?`;
  return text.replace(/\s+/g, ' ');
}
