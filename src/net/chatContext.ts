/** What a chat is about. It is sent with every message, and the server returns it with them. */
export type ChatContext = {
  /** The piece's stock id, or the document's id; 0 when it isn't numeric. */
  ref: number;
  label: string;
  /** A second line: the piece's code, or the document's date and item count. */
  code: string;
  image: string;
  /** The composer's first text. */
  prefill?: string;
  /** Keeps the chat from sending a first message by itself. */
  no_autosend?: boolean;
} & (
  | { kind: 'product'; screen: 'Product'; stock_id: number; product_id: number }
  | { kind: 'document'; screen: 'BizDocs'; doc_type: 'sales' | 'qo' | 'po' }
);
