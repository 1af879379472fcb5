/*
 * Serves the shop's content pages and takes messages from the contact form. The list route gives
 * just slugs and titles, and a page's full content is fetched by its slug. Pages and messages are
 * both kept per shop, and a message is also written to the shop's log.
 */
import type { FastifyInstance } from 'fastify';

import { refuse, storefront, text, type Body } from '../router';
import { shopData, type ShopState } from '../state';

/**
 * Titles and bodies are HTML: a title shown as plain text would display `&amp;` literally. `lead`
 * is missing from some pages, so readers must allow for that. Slugs have to be unique, because the
 * lookup returns the first match, and the order here is the order of the list.
 */
export const pagesOf = shopData(() => [
  {
    slug: 'shipping-returns',
    eyebrow: 'Policies',
    title: 'Shipping &amp; Returns',
    lead: 'Every parcel travels insured, from our door to yours.',
    body: `<h2>Delivery times</h2>
      <table>
        <tr><th>Destination</th><th>In stock</th><th>Made to order</th></tr>
        <tr><td>India</td><td>2&ndash;3 days</td><td>3 weeks</td></tr>
        <tr><td>Gulf states</td><td>4&ndash;5 days</td><td>4 weeks</td></tr>
        <tr><td>Europe</td><td>5&ndash;7 days</td><td>4 weeks</td></tr>
      </table>
      <h2>Returns</h2>
      <p>Stock pieces can be returned within <strong>15 days</strong>, unworn and with their tag and certificate. Engraved and bespoke pieces can't.</p>
      <blockquote>Please don't accept a parcel whose seal is broken.</blockquote>
      <p>To arrange a collection, write to <a href="mailto:care@house.example">care@house.example</a>.</p>`,
  },
  {
    slug: 'jewellery-care',
    eyebrow: 'Guides',
    title: 'Caring for your jewellery',
    lead: 'A few habits keep a piece as bright as on its first day.',
    body: `<ul>
        <li>Put jewellery on last, after perfume and creams.</li>
        <li>Clean diamonds in warm water with mild soap and a soft brush.</li>
        <li>Wipe pearls and emeralds with a dry cloth only.</li>
        <li>Store each piece in its own pouch: diamonds scratch gold.</li>
      </ul>
      <p>Once a year, let us check the settings. <b>Cleaning and inspection are free for life.</b></p>`,
  },
  {
    slug: 'certification',
    eyebrow: 'Guides',
    title: 'Hallmarks &amp; certificates',
    body: `<h3>Gold</h3><p>Each piece is hallmarked with its fineness: 916 for 22 karat, 750 for 18 and 585 for 14.</p>
      <h3>Diamonds</h3><p>Stones of 0.30 carat and more come with an independent laboratory's report, which you find on the piece's page.</p>`,
  },
  {
    slug: 'privacy',
    eyebrow: 'Policies',
    title: 'Your privacy',
    body: `<p>We keep your name, contact details and orders in order to serve you, and never sell them.</p>
      <p>Usage data is collected only if you switch on <b>Help improve the app</b>. You can delete your account in the app at any time; invoices stay for as long as tax law requires.</p>`,
  },
]);

const contactMessagesOf = shopData((): Body[] => []);

/** The content pages and the contact form. */
export function pages(shop: ShopState, app: FastifyInstance) {
  const { open } = storefront(shop, app);

  // Leaves out the bodies to keep the list small; the app needs a second request to show a page.
  open.get('/page', () => ({ pages: pagesOf(shop).map(({ slug, title }) => ({ slug, title })) }));
  open.get('/page/:slug', ({ params }) => ({
    page: pagesOf(shop).find(({ slug }) => slug === params.slug) ?? refuse('Page not found.', 404),
  }));

  open.post('/contact', ({ body }) => {
    // Both fields must contain text before anything is stored or logged.
    if (!text(body.name) || !text(body.message)) refuse('Please add your name and a message.');
    // Keeps the whole body, including fields the form may add, while the log line below carries
    // only the name and message.
    contactMessagesOf(shop).push(body);
    shop.log(`From ${text(body.name)}: ${text(body.message)}`);
  });
}
