/** Formats a piece's facts for display. */
import { joined, joinPresent } from '@/lib/text';
import { asNumber, asText, type Fields } from '@/net/reading';
import { fixedNumber } from '@/theme/money';
import type { IconName } from '@/ui/Icon';

import type { PieceFacts } from './facts';

/**
 * Two decimals suit the compact tiles, while the details table asks for three: 0.3 reads "0.30 ct"
 * in one and "0.300 ct" in the other.
 */
const carats = (weight: number, decimals = 2) => `${fixedNumber(weight, decimals)} ct`;
const grams = (weight: number, decimals = 2) => `${fixedNumber(weight, decimals)} g`;

/**
 * Any count but 1 gets the "s", zero included.
 */
const plural = (name: string, count: number) => (count === 1 ? name : `${name}s`);

const AMBER = '#de8d2a';
const GREEN = '#0f9d6e';
const GREY = '#6b7280';

/** `isTaken`: another client has it on hold. */
export function stockStatus(product: Fields, isTaken = false): { text: string; tint: string } {
  // Lower-casing lets "Reserved" match. The order of the checks below is the rule: a reserved or
  // sold status outranks a hold, and a hold outranks the stock count, so a sold piece with stock 1
  // still reads as sold.
  const status = asText(product.stock_status).toLowerCase();
  if (status === 'reserved') return { text: 'On memo / reserved', tint: AMBER };
  if (status === 'sold') return { text: 'Sold — similar pieces on request', tint: '#db5461' };
  if (isTaken) return { text: 'On hold for another client', tint: AMBER };
  return asNumber(product.stock) >= 1
    ? { text: 'Available', tint: GREEN }
    : { text: 'Made to order', tint: GREY };
}

/**
 * Strips the origin from a stone's name, as the chip puts its own in front. The whitespace
 * required after "grown" or "created" keeps it from cutting into a longer word.
 */
const LAB_GROWN_PREFIX = /^lab[\s-]?(grown|created)\s+/i;
const origin = ({ isLabGrown }: { isLabGrown: boolean }) => (isLabGrown ? 'Lab-grown' : 'Natural');

/**
 * Conditions that fail leave false or '' in the array, and the final filter drops both, so the
 * chips keep their order without gaps.
 */
export function chips({ karat, colour, isPlatinumOnly, gems, diamonds }: PieceFacts): string[] {
  return [
    karat && !isPlatinumOnly && `${karat} Gold`,
    colour,
    gems.carats > 0 &&
      `${origin(gems)} ${plural(gems.name.replace(LAB_GROWN_PREFIX, ''), gems.count)}`,
    diamonds.count > 0 && `${origin(diamonds)} Diamonds`,
  ].filter((chip) => typeof chip === 'string' && chip !== '') as string[];
}

interface Tile {
  label: string;
  value: string;
  icon: IconName;
}

export function tiles(facts: PieceFacts): Tile[] {
  const { diamonds, gems, gross, metal, size, isRing } = facts;
  // Diamonds take precedence; the gems show only when the piece has neither a diamond count nor a
  // diamond weight. With no stones at all this is 0, which becomes the dash below.
  const stones =
    diamonds.count || diamonds.carats
      ? joined(diamonds.count > 0 && `${diamonds.count} pcs`, carats(diamonds.carats))
      : gems.carats && `${gems.name} · ${carats(gems.carats)}`;
  return [
    { label: 'Diamonds', value: stones || '—', icon: 'diamond-outline' },
    { label: 'Gross weight', value: gross ? grams(gross) : '—', icon: 'scale-outline' },
    { label: 'Metal', value: metal || '—', icon: 'color-palette-outline' },
    isRing
      ? { label: 'Ring size', value: size || '—', icon: 'ellipse-outline' }
      : { label: 'Size', value: size || '—', icon: 'resize-outline' },
  ];
}

type Row = readonly [label: string, value: string];

/** The rows of the details table, without empty ones. */
export function details(facts: PieceFacts): Row[] {
  const { diamonds, gems, gross, net, certs, certificateNo } = facts;
  const stones = diamonds.carats + gems.carats;
  // Without a count the number is left out and the plural name stands alone.
  const gemstones = joinPresent(
    ' ',
    gems.count > 0 && String(gems.count),
    plural(gems.name, gems.count),
  );
  // Needed because "Certified" is a fixed word: without this check, a piece with neither lab nor
  // number would still get a row.
  const isCertified = certs.lab !== '' || certificateNo !== '';
  // Values may be false or 0 so that each row can guard itself with &&. The net weight has to
  // differ from the gross by more than 0.0005, half of the last decimal shown.
  const rows: (readonly [label: string, value: string | false | 0])[] = [
    ['Design no.', facts.code],
    ['Piece no.', facts.number],
    ['Category', facts.category],
    ['Metal', facts.metal],
    ['Gemstone', gems.carats && `${gemstones} – ${carats(gems.carats)}`],
    ['Diamonds', diamonds.carats && `${diamonds.count} pcs – ${carats(diamonds.carats, 3)}`],
    ['Total stone weight', stones && carats(stones, 3)],
    ['Gross weight', gross && grams(gross, 3)],
    ['Net metal weight', net > 0 && Math.abs(net - gross) > 0.0005 && grams(net, 3)],
    ['Size', facts.size],
    [
      'Certification',
      isCertified && joined(joinPresent(' ', certs.lab, 'Certified'), certificateNo),
    ],
  ];
  // Drops '', 0 and false alike; the type predicate then narrows the rest to string values.
  return rows.filter((row): row is Row => !!row[1]);
}
