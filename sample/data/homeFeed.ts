/** The texts and images of the home feed. */
import { bannerUrl, modelFor, photoUrl, type Backdrop } from '../banners';

/**
 * Hands the same backdrop to `modelFor` and `bannerUrl`, so the model is chosen for the very
 * background it's shown on. The hero slides and promo blocks use this one, always with the default
 * `skip` of 0.
 */
const wide = (backdrop: Backdrop, category: string, skip = 0) =>
  bannerUrl(modelFor(backdrop, category, skip), backdrop, 'right');

/**
 * Differs from `wide` only in the position it asks for. Collections, news and the fairs use it,
 * and `skip` goes to `modelFor` unchanged.
 */
const centred = (backdrop: Backdrop, category: string, skip = 0) =>
  bannerUrl(modelFor(backdrop, category, skip), backdrop, 'centre');

/**
 * Returns an object and not a bare address, because an `instagram` entry has no field besides its
 * image. `photoUrl` takes no position, unlike `bannerUrl`.
 */
const square = (backdrop: Backdrop, category: string, skip = 0) => ({
  image_url: photoUrl(modelFor(backdrop, category, skip), backdrop),
});

/**
 * Each row holds month, gem, meaning and colour, in that order. `homeFeed` unpacks them by
 * position and all four are plain strings, so the type checker wouldn't notice two swapped
 * columns. The feed keeps the order of the rows, which is the order of the calendar.
 */
const BIRTHSTONES = [
  ['January', 'Garnet', 'Given for trust and for a safe return home.', '#8e1f2f'],
  ['February', 'Amethyst', 'The violet stone of a calm and clear mind.', '#7b4fa3'],
  ['March', 'Aquamarine', 'Sailors carried it for courage and quiet seas.', '#2f8ba3'],
  ['April', 'Diamond', 'The hardest of all stones, for what is meant to last.', '#64788a'],
  ['May', 'Emerald', 'The green of spring and of new beginnings.', '#12805c'],
  ['June', 'Pearl', 'Grown layer by layer, a token of sincerity.', '#8f7a5c'],
  ['July', 'Ruby', 'The king of gems, worn for passion and protection.', '#b3122f'],
  ['August', 'Peridot', 'A drop of sunlight that is said to bring good fortune.', '#66821a'],
  ['September', 'Sapphire', 'The deep blue of wisdom and of loyalty.', '#1f3f94'],
  ['October', 'Pink Tourmaline', 'The artists’ stone, for a generous heart.', '#c24f7c'],
  ['November', 'Citrine', 'Golden as late autumn, for warmth and plenty.', '#a9710f'],
  [
    'December',
    'Tanzanite',
    'Found in one place on earth, and blue or violet by the light.',
    '#4a49a8',
  ],
];

/**
 * Builds a new object on each call. `symbol` goes only into the titles of `gift_buckets`: with "$"
 * the first reads "Under $500". The amounts are fixed text and aren't converted for another
 * currency. Fields can differ between entries of one list: the first promo block has a `theme` but
 * no `cta_text`, the second the reverse.
 */
export const homeFeed = (symbol: string) => ({
  promo_strip: { text: 'Insured delivery on every order, worldwide' },
  offers: [{ title: 'Half the making charges' }, { title: 'Free engraving on bands' }],
  hero: [
    {
      title: 'One of a kind',
      subtitle: 'Certified stones, set by hand',
      cta_text: 'Discover',
      image_url: wide('slate', 'Rings'),
    },
    {
      title: 'After dark',
      subtitle: 'Earrings for long evenings',
      cta_text: 'See the edit',
      image_url: wide('slate', 'Earrings'),
    },
    {
      title: 'A line of light',
      subtitle: 'Each stone matched by eye',
      cta_text: 'Explore',
      image_url: wide('slate', 'Bracelets'),
    },
  ],
  promo_blocks: [
    {
      id: 1,
      theme: 'light',
      title: 'Everyday gold',
      subtitle: 'Light enough to forget',
      image_url: wide('blush', 'Bangles'),
    },
    {
      id: 2,
      title: 'The bridal edit',
      subtitle: 'Bands for the day itself',
      cta_text: 'See the bands',
      image_url: wide('slate', 'Bands'),
    },
  ],
  collections: [
    { title: 'Aurelia', image_url: centred('blush', 'Rings', 1) },
    { title: 'Nocturne', image_url: centred('slate', 'Pendants') },
    { title: 'Monsoon', image_url: centred('ivory', 'Earrings', 2) },
    { title: 'Heritage', image_url: centred('slate', 'Bangles', 1) },
    { title: 'Bridal', image_url: centred('blush', 'Bands') },
  ],
  birthstones: BIRTHSTONES.map(([month, gem, meaning, color]) => ({ month, gem, meaning, color })),
  gift_buckets: [
    { title: `Under ${symbol}500`, subtitle: 'Small and bright' },
    { title: `Under ${symbol}1,000`, subtitle: 'For a birthday' },
    { title: `Under ${symbol}2,500`, subtitle: 'For a promise' },
    { title: `Over ${symbol}2,500`, subtitle: 'For a lifetime' },
  ],
  testimonials: [
    {
      name: 'Meera Kulkarni, Pune',
      text: 'The stones are even better than in the pictures, and every report was in the box.',
    },
    {
      name: 'James Whitlock, Leeds',
      text: 'Reserved on Monday, in my window on Thursday, sold on Saturday.',
    },
    {
      name: 'Noor Al Sayed, Dubai',
      text: 'They reset my grandmother’s emerald so well that my mother cried.',
    },
  ],
  instagram: [
    square('slate', 'Rings', 2),
    square('blush', 'Earrings', 1),
    square('slate', 'Bands', 1),
    square('blush', 'Pendants', 1),
    square('slate', 'Bracelets', 1),
    square('blush', 'Rings', 3),
  ],
  news: [
    {
      title: 'Inside the new workshop for hand engraving',
      image_url: centred('slate', 'Cufflinks'),
    },
    {
      title: 'Why coloured stones are back on the ring finger',
      image_url: centred('blush', 'Rings', 2),
    },
    {
      title: 'From this year, all our gold is recycled',
      image_url: centred('ivory', 'Bangles', 2),
    },
  ],
});

/** The title, venue, booth, days from today, and the category that its image shows. */
const FAIRS = [
  ['Mumbai Jewellery Week', 'Exhibition Centre, Goregaon, Mumbai', 'Hall 4, stand 12', 26, 'Bands'],
  ['Bangkok Gem Days', 'Riverside Convention Hall, Bangkok', 'Hall 2, stand K07', 61, 'Rings'],
  ['Salone dell’Oro', 'Fiera, Vicenza', 'Hall 6, stand 210', 118, 'Bangles'],
  ['Gulf Bridal Show', 'Trade Centre, Dubai', 'Hall 1, stand B30', -48, 'Earrings'],
  ['Jaipur Colour Fair', 'Sitapura, Jaipur', 'Hall 3, stand 88', -140, 'Pendants'],
] as const;

/**
 * The milliseconds in 24 hours: 24 × 60 × 60 × 1000.
 */
const DAY = 86_400_000;
/**
 * Made once and shared by all calls. No time zone is set, so the zone of the runtime decides on
 * which day a time falls.
 */
const dates = new Intl.DateTimeFormat('en-GB', { dateStyle: 'long' });

/**
 * The fairs are stored as offsets from `now`, so they keep their distance from today whenever this
 * runs. An offset of 26 gives a range from 26 to 29 days ahead, and -48 one from 48 to 45 days
 * ago.
 */
export function exhibitions(now: number) {
  // Runs over the whole table for either half. `index` is the row's place in the full table, so a
  // fair's id and link don't depend on the half it lands in: the first past fair has id 4, not 1.
  const fairs = (upcoming: boolean) =>
    FAIRS.flatMap(([title, venue, booth, days, category], index) => {
      // The empty array makes `flatMap` drop the row. An offset of 0 isn't above 0, so such a fair
      // would count as past.
      if (days > 0 !== upcoming) return [];
      return {
        id: index + 1,
        title,
        venue,
        booth,
        date_text: dates.formatRange(now + days * DAY, now + (days + 3) * DAY),
        image_url: centred('slate', category, 1),
        link_url: `https://house.example/fairs/${index + 1}`,
        ...(upcoming && {
          contact_whatsapp: '+91 22 5550-0140',
          contact_email: 'fairs@house.example',
          map_url: `https://www.openstreetmap.org/search?query=${encodeURIComponent(venue)}`,
        }),
      };
    });
  // Both halves keep the order of the table. Only the upcoming fairs get contact details and a
  // map, because spreading `false` adds no fields.
  return { upcoming: fairs(true), past: fairs(false) };
}
