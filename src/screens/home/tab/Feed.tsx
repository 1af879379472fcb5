/*
 * Arranges the lower sections of the home tab in a fixed order, using the data in `home` and
 * fetching nothing itself. Content sections appear only when their feature is on and their list
 * has entries. The recommended and suggestion rails are mounted regardless, because `HomeRail`
 * chooses between a placeholder, the pieces and nothing. The piece actions pass straight through
 * to the rails.
 */
import { useConfig } from '@/context/app';
import { useShowPrice, type PieceActions } from '@/screens/catalogue';
import { useNav } from '@/ui/navigation/nav';
import { useTabSwitch } from '@/ui/navigation/tabSwitch';

import { BuyingSuggestions } from './BuyingSuggestions';
import { HomeRail } from './HomeRail';
import type { Home } from './useHome';
import { instagramTag } from '../content';
import { BirthstoneCalendar } from '../sections/BirthstoneCalendar';
import { CardRow, NewsCards, Testimonials } from '../sections/cardRails';
import { GiftTiles, InstagramGrid } from '../sections/grids';
import { PromoBlocksPlaceholder, PromoBlocksRow } from '../sections/PromoBlocksRow';

/** The home tab from the promo blocks down. */
export function Feed({ home, actions }: { home: Home; actions: PieceActions }) {
  const { content, rails, pending } = home;
  const { config, feat } = useConfig();
  const nav = useNav();
  const switchTab = useTabSwitch();
  // Applies to the recommended and latest rails; `BuyingSuggestions` works out its own value.
  const priceVisible = useShowPrice(feat('home', 'price_display'));

  // Testing the list as well keeps a title from standing over an empty section:
  // `shows('news_cards', [])` is false even with the feature on. The promo placeholder tests the
  // feature alone, since its list may still be empty while loading.
  const shows = (key: string, list: readonly unknown[]) => list.length > 0 && feat('home', key);
  const openShop = () => switchTab('shop');
  // The rail displays `rails.latest`, whereas this link hands over `content.featured` together
  // with a query for up to 60 featured pieces, newest first. Without a `nav` the press does
  // nothing.
  const viewLatest = () =>
    nav?.navigate('ProductList', {
      title: 'Latest Launched',
      query: { featured: 1, sort: 'newest', limit: 60 },
      items: content.featured,
    });

  // The order here is the order on screen. "Latest Launched" gets no `pending`, so it shows up
  // once it has pieces, without a placeholder. The Instagram title is built from `app_name`, or
  // from `name` when that is empty.
  return (
    <>
      {pending.content && feat('home', 'promo_blocks') ? <PromoBlocksPlaceholder /> : null}
      {shows('promo_blocks', content.promoBlocks) ? (
        <PromoBlocksRow items={content.promoBlocks} onItem={openShop} />
      ) : null}
      <HomeRail
        title="Recommended for You"
        icon="sparkles"
        items={rails.recommended}
        a={actions}
        priceVisible={priceVisible}
        pending={pending.recommended}
      />
      <BuyingSuggestions
        history={rails.history}
        newArrivals={rails.newArrivals}
        a={actions}
        pending={pending.suggestions}
      />
      {shows('featured_collections', content.collections) ? (
        <CardRow title="Featured Collections" items={content.collections} onItem={openShop} />
      ) : null}
      {shows('birthstones', content.birthstones) ? (
        <BirthstoneCalendar stones={content.birthstones} onShop={openShop} />
      ) : null}
      {shows('gift_tiles', content.giftBuckets) ? (
        <GiftTiles items={content.giftBuckets} onItem={openShop} />
      ) : null}
      {shows('latest_launched', rails.latest) ? (
        <HomeRail
          title="Latest Launched"
          items={rails.latest}
          a={actions}
          priceVisible={priceVisible}
          action="View all"
          onAction={viewLatest}
        />
      ) : null}
      {shows('testimonials', content.testimonials) ? (
        <Testimonials items={content.testimonials} />
      ) : null}
      {shows('instagram_feed', content.instagram) ? (
        <InstagramGrid
          items={content.instagram}
          tag={instagramTag(config.app.app_name || config.app.name)}
        />
      ) : null}
      {shows('news_cards', content.news) ? <NewsCards items={content.news} /> : null}
    </>
  );
}
