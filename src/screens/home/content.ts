/** The home feed. Servers name its fields in several ways; the first that isn't blank is used. */
import { mediaUrl } from '@/config/media';
import { asList, asRecord, firstText, type Fields } from '@/net/reading';

const imgOf = (entry: Fields) =>
  mediaUrl(firstText(entry, 'image_url', 'image', 'img', 'photo', 'banner', 'thumbnail'));

const entries = <Entry>(list: unknown, read: (entry: Fields) => Entry) =>
  asList(list, (entry) => read(asRecord(entry)));

export function readHomeContent(response: unknown) {
  const home = asRecord(response);
  return {
    categories: asList(home.categories),
    offerCount: asList(home.offers).length,
    promoStrip: firstText(asRecord(home.promo_strip), 'text', 'message', 'title'),
    hero: entries(home.hero, (slide) => ({
      image: imgOf(slide),
      title: firstText(slide, 'title', 'heading', 'name'),
      subtitle: firstText(slide, 'subtitle', 'subheading', 'description'),
      button: firstText(slide, 'cta_text', 'button_text'),
    })),
    promoBlocks: entries(home.promo_blocks, (block) => ({
      id: firstText(block, 'id'),
      light: block.theme === 'light',
      image: imgOf(block),
      title: firstText(block, 'title', 'heading', 'name'),
      subtitle: firstText(block, 'subtitle', 'description'),
      button: firstText(block, 'cta_text', 'button_text') || 'View Collection',
    })),
    collections: entries(home.collections, (collection) => ({
      image: imgOf(collection),
      label: firstText(collection, 'title', 'name', 'label'),
    })),
    birthstones: entries(home.birthstones, (stone) => ({
      month: firstText(stone, 'month'),
      gem: firstText(stone, 'gem'),
      meaning: firstText(stone, 'meaning'),
      color: firstText(stone, 'color'),
    })),
    giftBuckets: entries(home.gift_buckets, (bucket) => ({
      title: firstText(bucket, 'title', 'name', 'label'),
      subtitle: firstText(bucket, 'subtitle', 'price', 'description'),
    })),
    /** As sent, since the product list reads them in its own way; undefined without the list. */
    featured: Array.isArray(home.featured) ? asList(home.featured, asRecord) : undefined,
    testimonials: entries(home.testimonials, (entry) => ({
      quote: firstText(entry, 'text', 'message', 'review', 'content', 'description'),
      author: firstText(entry, 'name', 'author', 'customer_name') || 'Customer',
    })),
    instagram: entries(home.instagram, imgOf),
    news: entries(home.news, (item) => ({
      image: imgOf(item),
      title: firstText(item, 'title', 'name', 'heading'),
    })),
  };
}

export type HomeContent = ReturnType<typeof readHomeContent>;

export function instagramTag(appName: string): string {
  const word = appName.replace(/[^A-Za-z0-9]/g, '');
  return word ? `#${word}Jewellery` : 'From Instagram';
}
