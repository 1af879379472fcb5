/*
 * Fills the storefront's home page and the small services around it: suggestions, exhibitions,
 * reviews and questions to the showroom. The feed and the suggestions draw on one list of
 * well-photographed stock, newest first, and give each piece in the form meant for the visitor.
 * Reviews live in an array inside the function, which the reading and posting routes share.
 */
import type { FastifyInstance } from 'fastify';

import { firmOf } from '../data/config';
import { CATEGORIES } from '../data/designs';
import { exhibitions, homeFeed } from '../data/homeFeed';
import { pieceOfId, type Piece } from '../data/pieces';
import { shopRecord, inStock, symbolOf } from '../records';
import { refuse, storefront, text } from '../router';
import type { ShopState } from '../state';
import { sorted } from '../stock';

/** The home feed, buying suggestions, trade fairs, and what customers say about pieces. */
export function home(shop: ShopState, app: FastifyInstance) {
  // Takes the group of open routes out and leaves the remaining route methods in own.
  const { open, ...own } = storefront(shop, app);

  // Needs at least three photos per piece. The year outweighs the id as long as ids stay below
  // 100000: year 2024 with id 1500 gives -202401500, which is lower than -202309999 for year 2023
  // with id 9999, so the later year comes first.
  const newestFirst = () =>
    sorted(
      inStock(shop).filter(({ photos }) => photos > 2),
      ({ year, id }) => -year * 1e5 - id,
    );

  open.get('/home', ({ query, user }) => ({
    ...homeFeed(symbolOf(firmOf(query.ccode).currency)),
    featured: newestFirst().slice(0, 16).map(shopRecord(user)),
  }));

  // Each customer has two preferred categories and one colour of gold.
  own.get('/ai/buying-suggestion', ({ user, query }) => {
    // The first index lies between 0 and 2 and the second between 3 and 6, so the two categories
    // always differ and CATEGORIES needs at least seven entries. Customer 101 gets indexes 2 and
    // 4.
    const liked = [user.id % 3, 3 + (user.id % 4)].map((index) => CATEGORIES[index]!.name);
    const pieces = newestFirst();
    // Borrows the colour of one piece in the list, chosen by the customer's id, so it is a colour
    // that is in stock. With an empty list the remainder is NaN, the colour is undefined and both
    // suggestions are empty.
    const colour = pieces[user.id % pieces.length]?.colour;
    const some = (list: Piece[]) => list.slice(0, Number(query.per) || 20).map(shopRecord(user));
    // The first list is reversed to show the oldest pieces first, so the two suggestions do not
    // open with the same new arrivals. The reversal works on the filtered copy and leaves pieces
    // in order.
    return {
      based_on_history: some(
        pieces.filter(({ design }) => liked.includes(design.category)).reverse(),
      ),
      new_arrivals: some(pieces.filter((piece) => piece.colour === colour)),
    };
  });

  open.get('/exhibitions', () => exhibitions(shop.now()));

  // Held in memory and created afresh whenever the routes are set up, so posted reviews last no
  // longer than that.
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
    // Dividing by 1 when there are no reviews gives an average of 0 instead of NaN. The two sample
    // reviews, 5 and 4, average 4.5.
    const avg = found.reduce((sum, { rating }) => sum + rating, 0) / (found.length || 1);
    const summary = found.length ? 'Customers praise the sparkle of the stones.' : '';
    return { summary, sentiment: 'positive', count: found.length, avg };
  });
  own.post('/reviews', ({ body }) => {
    const rating = Number(body.rating);
    if (!pieceOfId(text(body.product_id))) refuse('There is no such piece.', 404);
    // Written as a negated range so that an unreadable rating is refused too, since NaN fails both
    // comparisons.
    if (!(rating >= 1 && rating <= 5)) refuse('Please choose one to five stars.');
    const [name, title, review] = [text(body.name), text(body.title), text(body.review)];
    reviews.unshift({ product_id: text(body.product_id), rating, name, title, review });
    return { message: 'Thank you for your review.' };
  });
  open.post('/ask', ({ body }) => {
    if (!text(body.message)) refuse('Please write your question.');
    // One way to reach the sender is enough, either e-mail or phone.
    if (!text(body.email) && !text(body.phone)) refuse('How can we reach you?');
    shop.send({ to: 'the showroom', text: `${text(body.name)} asks: ${text(body.message)}` });
    return { message: 'Thank you, we will be in touch soon.' };
  });
}
