/** The help, care and ordering texts of the piece detail screen. */
import type { IconName } from '@/ui/Icon';

/**
 * The order is icon, title, text. Title and text are both strings, so swapping them would still
 * compile.
 */
type Point = readonly [icon: IconName, title: string, text: string];

/**
 * Everything in a row is plain data, with no callbacks or components, so the table can be one
 * module constant shared by all pieces.
 */
export interface HelpRow {
  /**
   * Tells the rows apart. The button's action can't, since two rows use 'quote'.
   */
  key: string;
  icon: IconName;
  title: string;
  subtitle: string;
  head: string;
  points: readonly Point[];
  /**
   * The action is a name rather than a function, so whoever renders the row has to map 'quote' and
   * 'chat' to behaviour. A third action needs this union widened and that mapping extended.
   */
  button: readonly [action: 'quote' | 'chat', label: string];
}

/**
 * The annotation makes the compiler check each icon against IconName and read the inner arrays as
 * tuples; without it they would be inferred as loose string arrays.
 */
export const PIECE_HELP_ROWS: readonly HelpRow[] = [
  {
    key: 'mto',
    icon: 'construct-outline',
    title: 'Made to order',
    subtitle: 'Discuss your requirements',
    head: 'Have this piece crafted for you',
    points: [
      [
        'color-palette-outline',
        'Metal & colour',
        'Any karat (9K–22K, platinum) in yellow, white, rose or two-tone.',
      ],
      [
        'diamond-outline',
        'Stones',
        'Lab or natural diamonds and gemstones, matched to your quality and size.',
      ],
      ['resize-outline', 'Size & fit', 'Ring sizes, chain and bangle lengths made to your order.'],
      [
        'calendar-outline',
        'Timeline',
        'Typically 2–4 weeks after confirmation; CAD shared before production.',
      ],
    ],
    button: ['quote', 'Request a quotation'],
  },
  {
    key: 'help',
    icon: 'person-outline',
    title: 'Personal assistance',
    subtitle: 'Speak with our team',
    head: 'A specialist for this piece',
    points: [
      [
        'chatbubbles-outline',
        'Live chat',
        'Ask anything about this piece — replies right here, usually within minutes.',
      ],
      [
        'images-outline',
        'More photos & video',
        'Request extra angles, on-hand photos or a video call.',
      ],
      [
        'swap-horizontal-outline',
        'Memo & approvals',
        'Ask for memo, hold or approval terms on stock pieces.',
      ],
      ['car-outline', 'Shipping', 'Insured delivery, documentation and customs support.'],
    ],
    button: ['chat', 'Chat with a specialist'],
  },
  {
    key: 'enq',
    icon: 'mail-open-outline',
    title: 'Product enquiries',
    subtitle: 'Request details and a quotation',
    head: 'Get a firm price and availability',
    points: [
      [
        'pricetag-outline',
        'Trade pricing',
        'Your personalised price for this piece or similar designs.',
      ],
      [
        'layers-outline',
        'Volumes',
        'Quotes for multiple pieces, sizes or metal colours in one request.',
      ],
      [
        'shield-checkmark-outline',
        'Certificates',
        'Grading reports and certificate copies on request.',
      ],
      [
        'time-outline',
        'Response',
        'Quotations are confirmed by our team, normally the same working day.',
      ],
    ],
    button: ['quote', 'Request a quotation'],
  },
];

const CARE =
  'Store each piece separately in its pouch to avoid scratches. Remove jewellery before swimming, bathing or applying perfume and lotions. Clean gently with a soft brush and mild soapy water, then dry with a lint-free cloth.';
/**
 * The leading space separates this sentence from the full stop that ends CARE, because the two are
 * joined without a separator.
 */
const SIZER = ' For ring size, measure a ring that fits well or ask us for a sizer.';

/**
 * Only rings get the sizer sentence; for other pieces the result is CARE unchanged.
 */
export const careGuide = (isRing: boolean) => CARE + (isRing ? SIZER : '');

/**
 * Names no piece, so unlike the care guide it needs no argument.
 */
export const ORDERING =
  'Ask for a quotation or send a purchase order right here — our team replies with availability, lead time and pricing. For custom sizes or metal changes, chat with us about it.';
