import type { FastifyInstance } from 'fastify';

import { hrm, refuse, text } from '../router';
import type { ShopState } from '../state';

/** Enough words to see that a screen is translated; all else comes back with the language's mark. */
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
    const language = text(body.to);
    const words = WORDS[language] ?? refuse('This language is not offered.');
    if (!Array.isArray(body.texts) || body.texts.length > 10) refuse('Send one to ten texts.');
    const translated = body.texts.map((said) => [
      said,
      words[text(said)] ?? String(said).replace(/\s*$/, (space) => ` ·${language}${space}`),
    ]);
    return { map: Object.fromEntries(translated) };
  });
}
