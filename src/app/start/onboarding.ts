import { asList, asRecord, asText } from '@/net/reading';
import type { MaterialIconName } from '@/ui/Icon';

export interface Slide {
  icon: MaterialIconName;
  title: string;
  subtitle: string;
}

const ICONS: Record<string, MaterialIconName> = {
  shield: 'shield-check-outline',
  diamond: 'diamond-stone',
  headset: 'headset',
};

const DEFAULT_SLIDES = [
  { icon: 'shield', title: 'Trusted Quality', subtitle: 'Certified & Authentic' },
  { icon: 'diamond', title: 'Premium Collection', subtitle: 'Exquisite Designs for Everyone' },
  { icon: 'headset', title: 'Dedicated Support', subtitle: "We're here for you always" },
];

/** At most three slides: the server's, or the defaults when it sends none. */
export function readSlides(value: unknown): Slide[] {
  const slides = asList(value).map(asRecord);
  return (slides.length ? slides : DEFAULT_SLIDES).slice(0, 3).map((slide) => ({
    icon: ICONS[asText(slide.icon)] ?? 'diamond-stone',
    title: asText(slide.title),
    subtitle: asText(slide.subtitle),
  }));
}

/** Drops a leading "Welcome to", which is shown above, and splits off the highlighted last word. */
export function headingWords(text: string) {
  const words = (text || 'Q&V Customer Portal')
    .replace(/^\s*welcome\s+to\s+/i, '')
    .trim()
    .split(/\s+/);
  const last = words.pop() ?? '';
  return { first: words.map((word) => `${word} `).join(''), last };
}
