import type { FastifyInstance } from 'fastify';

import { pieceOfId, type Piece } from '../data/pieces';
import { photo, shopRecord, inStock } from '../records';
import { refuse, storefront, text } from '../router';
import type { ShopState } from '../state';
import { sorted } from '../stock';

const BIRTHSTONES = [
  ['January', 'Garnet', 'Trust and friendship', '#8e1f2f'],
  ['February', 'Amethyst', 'A clear mind', '#7b4fa3'],
  ['March', 'Aquamarine', 'Calm and courage', '#5fb3c9'],
  ['April', 'Diamond', 'What lasts', '#8fa3b0'],
  ['May', 'Emerald', 'New beginnings', '#12805c'],
  ['June', 'Pearl', 'Sincerity', '#b9a68c'],
  ['July', 'Ruby', 'Passion', '#b3122f'],
  ['August', 'Peridot', 'Good fortune', '#7c9a1e'],
  ['September', 'Sapphire', 'Wisdom', '#1f3f94'],
  ['October', 'Pink Tourmaline', 'Creativity', '#c24f7c'],
  ['November', 'Citrine', 'Warmth', '#c98a1b'],
  ['December', 'Tanzanite', 'Insight', '#4a49a8'],
];

/** The home feed, and what customers say about pieces. */
export function home(shop: ShopState, app: FastifyInstance) {
  const { open, ...own } = storefront(shop, app);

  open.get('/home', () => {
    const pieces = inStock(shop).filter(({ photos }) => photos > 2);
    const of = (test: (piece: Piece) => boolean, skip = 0) => {
      const piece = pieces.filter(test)[skip];
      return piece && photo(piece, 0, 800);
    };
    const kind = (name: string) => (piece: Piece) => piece.design.category === name;
    return {
      promo_strip: { title: 'Insured delivery on every order', subtitle: 'All through the season' },
      offers: [{ title: 'Half the making charges' }, { title: 'Free engraving on bands' }],
      hero: [
        ['The bridal edit', 'Sets and solitaires for the day itself', 'Necklace Sets'],
        ['Tennis, anyone?', 'Bracelets that catch every light', 'Bracelets'],
        ['Colour, please', 'Sapphires, rubies and emeralds', 'Rings'],
      ].map(([title, subtitle, name]) => ({
        ...{ title, subtitle, cta_text: 'Discover', image_url: of(kind(name!), 1) },
      })),
      promo_blocks: [
        {
          ...{ id: 1, theme: 'light', title: 'Everyday gold', subtitle: 'Light enough to forget' },
          image_url: of(kind('Bangles')),
        },
      ],
      collections: ['Aurelia', 'Monsoon', 'Heritage', 'Nocturne'].map((title) => ({
        title,
        image_url: of(({ design }) => design.collection === title),
      })),
      birthstones: BIRTHSTONES.map(([month, gem, meaning, color]) => ({
        month,
        gem,
        meaning,
        color,
      })),
      gift_buckets: [
        { title: 'Under $500', subtitle: 'Small and bright' },
        { title: '$500 to $1,000', subtitle: 'For a birthday' },
        { title: '$1,000 to $2,500', subtitle: 'For a promise' },
        { title: 'Over $2,500', subtitle: 'For good' },
      ],
      featured: sorted(pieces, ({ year, id }) => -year * 1e5 - id)
        .slice(0, 16)
        .map(shopRecord),
      testimonials: [
        { name: 'Meera, Pune', text: 'The stones are even better than in the pictures.' },
        { name: 'James, Leeds', text: 'Reserved on Monday, in my window on Thursday.' },
      ],
      instagram: pieces.slice(30, 36).map((piece) => ({ image_url: photo(piece, 0, 320) })),
      news: [{ title: 'A new workshop for hand engraving', image_url: of(kind('Cufflinks')) }],
    };
  });

  const reviews = [
    {
      product_id: '1001',
      rating: 5,
      name: 'Anaya',
      title: 'Perfect',
      review: 'Catches every light.',
    },
    {
      product_id: '1001',
      rating: 4,
      name: 'Tom',
      title: 'Lovely',
      review: 'The band could be wider.',
    },
  ];
  const of = (id: string | undefined) => reviews.filter(({ product_id }) => product_id === id);
  open.get('/reviews', ({ query }) => ({ reviews: of(query.product_id) }));
  open.get('/reviews/summary', ({ query }) => {
    const found = of(query.product_id);
    const avg = found.reduce((sum, { rating }) => sum + rating, 0) / (found.length || 1);
    const summary = found.length ? 'Customers praise the sparkle of the stones.' : '';
    return { summary, sentiment: 'positive', count: found.length, avg };
  });
  own.post('/reviews', ({ body }) => {
    const rating = Number(body.rating);
    if (!pieceOfId(text(body.product_id))) refuse('There is no such piece.', 404);
    if (!(rating >= 1 && rating <= 5)) refuse('Please choose one to five stars.');
    const [name, title, review] = [text(body.name), text(body.title), text(body.review)];
    reviews.unshift({ product_id: text(body.product_id), rating, name, title, review });
    return { message: 'Thank you for your review.' };
  });
  open.post('/ask', ({ body }) => {
    if (!text(body.message)) refuse('Please write your question.');
    if (!text(body.email) && !text(body.phone)) refuse('How can we reach you?');
    shop.send({ to: 'the showroom', text: `${text(body.name)} asks: ${text(body.message)}` });
    return { message: 'Thank you, we will be in touch soon.' };
  });
}
