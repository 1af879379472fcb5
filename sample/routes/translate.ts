/*
 * Translates a handful of catalogue words from a fixed table, one language per request. Texts that
 * the table lacks are left out of the returned `map`, not refused; an unknown language or a list
 * of more than ten is refused.
 */
import type { FastifyInstance } from 'fastify';

import { hrm, refuse, text } from '../router';
import type { ShopState } from '../state';

/** Only enough words to show that a screen is translated. The others stay English. */
const WORDS: Record<string, Record<string, string>> = {
  hi: { Rings: 'अंगूठियाँ', Earrings: 'बालियाँ', Necklaces: 'हार', Bangles: 'चूड़ियाँ', Diamond: 'हीरा' },
  gu: { Rings: 'વીંટીઓ', Earrings: 'બુટ્ટીઓ', Necklaces: 'હાર', Bangles: 'બંગડીઓ', Diamond: 'હીરો' },
  th: { Rings: 'แหวน', Earrings: 'ต่างหู', Necklaces: 'สร้อยคอ', Bangles: 'กำไล', Diamond: 'เพชร' },
  it: {
    Rings: 'Anelli',
    Earrings: 'Orecchini',
    Necklaces: 'Collane',
    Bangles: 'Bracciali',
    Diamond: 'Diamante',
  },
};

export function translate(shop: ShopState, app: FastifyInstance) {
  hrm(shop, app).open.post('/translate', ({ body }) => {
    const words = WORDS[text(body.to)] ?? refuse('This language is not offered.');
    if (!Array.isArray(body.texts) || body.texts.length > 10) refuse('Send one to ten texts.');
    // For `it`, the texts Rings and Pendants give a map with Rings alone, as Anelli, so the caller
    // must keep its own text for the rest.
    const known = body.texts.map(text).filter((said) => said in words);
    return { map: Object.fromEntries(known.map((said) => [said, words[said]])) };
  });
}
