/** AI questions and voice commands. */
import { get, post, posts, queries, reads, searches } from './requests';
import { asText, type Fields } from '../reading';

/** "Sold", in English and Hindi. */
const SOLD = /\b(sold|bika|bik gaya|bech diya|bechi)\b/i;

/**
 * Builds the body without sending it. A null or missing currency spreads to nothing, so its three
 * fields are left out rather than sent empty.
 */
export const aiQuestion = (
  message: string,
  history: readonly unknown[] = [],
  currency?: { code: string; symbol: string; rate_inr: number } | null,
) => ({
  message,
  history,
  ...(currency && {
    cur_code: currency.code,
    cur_symbol: currency.symbol,
    cur_rate: currency.rate_inr,
  }),
});

/**
 * `erpVoiceDocGet` and `erpVoiceDoc` share one path and differ only in the kind of request.
 */
export const assistant = {
  ...reads({ erpVoiceDocGet: '/api/erpapp/voice/doc' }),
  ...queries({
    erpAiOutstanding: '/api/erpapp/ai/outstanding',
    erpAiOrders: '/api/erpapp/ai/orders',
    erpAiHistory: '/api/erpapp/ai/history',
  }),
  ...searches({
    erpAiPurchase: '/api/erpapp/ai/purchase',
    erpAiLabour: '/api/erpapp/ai/labour',
    erpAiMakeCost: '/api/erpapp/ai/makecost',
  }),
  ...posts({
    erpAiVoice: '/api/erpapp/ai/voice',
    erpAiSearch: '/api/erpapp/ai/search',
    erpVoiceIntent: '/api/erpapp/voice-intent',
    erpScanVoice: '/api/erpapp/scan/voice',
    erpVoiceDoc: '/api/erpapp/voice/doc',
  }),

  // Taking the parameter types from `aiQuestion` keeps both signatures in step.
  erpAi: (...question: Parameters<typeof aiQuestion>) =>
    post('/api/erpapp/ai', aiQuestion(...question)),
  /** A question about sold pieces looks beyond the stock, unless the caller sets `in_stock`. */
  erpAiAsk(request?: Fields) {
    // Both null and undefined count as unset, while an explicit true or false is kept. The pattern
    // matches whole words: "rings sold in May" adds `in_stock: false`, but "unsold rings" does
    // not.
    const isAboutSold = request?.in_stock == null && SOLD.test(asText(request?.text));
    // The field is added to a copy, so the caller's request stays unchanged.
    return post('/api/erpapp/ai/ask', isAboutSold ? { ...request, in_stock: false } : request);
  },
  erpAiCustomer: (name: string) => get('/api/erpapp/ai/customer', { name }),
};
