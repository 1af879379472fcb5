/*
 * Serves the public settings that an app loads: names, branding, tabs, currencies, contacts and
 * the images of a brand. The firm is chosen by the code in the query and supplies defaults, over
 * which the shop's own configuration is laid. Brand images are read from disk at each request,
 * with the brand's icon in place of a missing file.
 */
import type { FastifyInstance } from 'fastify';
import { readFile } from 'node:fs/promises';
import path from 'node:path';

import { CURRENCIES, firmOf } from '../data/config';
import { storefront } from '../router';
import type { ShopState } from '../state';

/** The dock shows the first four tabs. For this firm, these are the ones for trade fairs. */
function fairTabsFirst<Tab extends { key: string }>(tabs: Tab[]) {
  const dock = ['home', 'shop', 'exhibition', 'more'];
  // Tabs outside the dock share the place after its last one. The sort is stable, so they keep
  // their order: home, cart, exhibition, shop becomes home, shop, exhibition, cart.
  const place = ({ key }: Tab) => (dock.includes(key) ? dock.indexOf(key) : dock.length);
  // Sorting a copy leaves the shared configuration in its own order.
  return [...tabs].sort((a, b) => place(a) - place(b));
}

/** Public configuration. */
export function config(shop: ShopState, app: FastifyInstance) {
  const { open } = storefront(shop, app);

  open.get('/app-config', ({ query }) => {
    const firm = firmOf(query.ccode);
    const logo = `/media/brand/${firm.brand}/logo.png`;
    // Contact details come from the shop's settings, so they are the same for each firm; only the
    // name differs.
    const { company_phone, company_email, company_address } = shop.config.settings;
    const contact = {
      name: firm.name,
      phone: company_phone,
      email: company_email,
      address: company_address,
    };
    // The order of the spreads matters. Within app, branding and settings the firm's values come
    // first and the shop's replace them. The whole groups come after the first spread, because it
    // would otherwise overwrite the merged ones. Only a firm with a register gets the other tab
    // order and the default ui_pack.
    return {
      ...shop.config,
      app: { app_name: firm.name, tagline: firm.tagline, app_key: query.app, ...shop.config.app },
      branding: { name: firm.name, tagline: firm.tagline, logo, ...shop.config.branding },
      settings: { ...(firm.register && { ui_pack: 'v2' }), ...shop.config.settings },
      ...(firm.register && { tabs: fairTabsFirst(shop.config.tabs) }),
      contact,
      store: contact,
    };
  });

  open.get('/config', ({ query, request }) => {
    const firm = firmOf(query.ccode);
    // The site's address is taken from the request, so it follows the host and protocol by which
    // the client came.
    const site = `${request.protocol}://${request.host}`;
    return {
      store: {
        base_currency: firm.currency,
        default_currency: firm.currency,
        site_url: site,
        website_name: firm.name,
      },
      currencies: CURRENCIES,
      ai_features: {},
      dynamic_pricing: { enabled: true, gold_rate_22k: 8915 },
      campaign: {
        headline: 'The wedding season',
        subheadline: 'New sets and solitaires, ready to send',
        offer_text: 'Half the making charges',
        cta: 'Explore',
        banner_from: '#0f2f27',
        banner_to: '#2f5d4a',
      },
      name: firm.name,
      tagline: firm.tagline,
      site_url: site,
      email: shop.config.settings.company_email,
      phone: shop.config.settings.company_phone,
    };
  });

  open.get('/currencies', () => ({ currencies: CURRENCIES }));
  open.get('/app-builds', () => ({ builds: [] }));
  open.get('/floating-contact', () => ({
    buttons: [
      { channel: 'whatsapp', label: 'WhatsApp', value: '+912255500140' },
      { channel: 'call', label: 'Call the showroom', value: '+912255500140' },
      { channel: 'email', label: 'Write to us', value: 'care@house.example' },
      { channel: 'instagram', label: 'Instagram', value: '@house.example' },
    ],
  }));

  app.get<{ Params: { brand: string; file: string } }>(
    '/media/brand/:brand/:file',
    async ({ params }, reply) => {
      const names = [params.brand, params.file];
      // Names may hold letters, digits, underscores and hyphens, with an optional .png at the end.
      // Slashes and ".." do not pass, so the path stays inside the brand folder.
      if (!names.every((name) => /^[\w-]+(\.png)?$/.test(name))) return reply.callNotFound();
      // A firm without a logo of its own shows its icon.
      const folder = path.resolve('assets/brand', params.brand);
      // If the icon cannot be read either, the result is null and the request ends in a 404.
      const image = await readFile(path.join(folder, params.file)).catch(() =>
        readFile(path.join(folder, 'icon.png')).catch(() => null),
      );
      if (!image) return reply.callNotFound();
      // Clients may keep the image for an hour, so a changed logo can take that long to appear.
      return reply.type('image/png').header('cache-control', 'public, max-age=3600').send(image);
    },
  );
}
