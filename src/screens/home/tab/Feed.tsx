import { StyleSheet } from 'react-native';

import { useConfig } from '@/context/app';
import {
  PieceRail,
  useShowPrice,
  type PieceActions,
  type PieceRailProps,
} from '@/screens/catalogue';
import { dockAiLabel } from '@/screens/main';
import { PulsingSkeleton, usePulse } from '@/ui/feedback/Skeleton';
import { HStack } from '@/ui/layout/HStack';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { useRailCardWidth } from '@/ui/lists/Rail';
import { useNav } from '@/ui/navigation/nav';
import { useTabSwitch } from '@/ui/navigation/tabSwitch';
import { View } from '@/ui/View';

import type { Home } from './useHome';
import { instagramTag } from '../content';
import { BirthstoneCalendar } from '../sections/BirthstoneCalendar';
import { CardRow, NewsCards, Testimonials } from '../sections/cardRails';
import { GiftTiles, InstagramGrid } from '../sections/grids';
import { PromoBlocksRow } from '../sections/PromoBlocksRow';

/** The home tab from the promo blocks down. */
export function Feed({ home, actions }: { home: Home; actions: PieceActions }) {
  const { content, rails, pending } = home;
  const { config, feat } = useConfig();
  const nav = useNav();
  const switchTab = useTabSwitch();
  const priceVisible = useShowPrice(feat('home', 'price_display'));
  const suggestionPriceVisible = useShowPrice();

  const shows = (key: string, list: readonly unknown[]) => list.length > 0 && feat('home', key);
  const openShop = () => switchTab('shop');
  const viewLatest = () =>
    nav?.navigate('ProductList', {
      title: 'Latest Launched',
      query: { featured: 1, sort: 'newest', limit: 60 },
      items: content.featured,
    });
  const suggestion = {
    icon: 'sparkles',
    a: actions,
    priceVisible: suggestionPriceVisible,
    pending: pending.suggestions,
  } as const;

  return (
    <>
      {shows('promo_blocks', content.promoBlocks) ? (
        <PromoBlocksRow items={content.promoBlocks} onItem={openShop} />
      ) : null}
      <Pieces
        title="Recommended for You"
        icon="sparkles"
        items={rails.recommended}
        a={actions}
        priceVisible={priceVisible}
        pending={pending.recommended}
      />
      <Pieces title={`${dockAiLabel()} Suggestion`} items={rails.history} {...suggestion} />
      <Pieces title="New Arrivals in Your Style" items={rails.newArrivals} {...suggestion} />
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
        <Pieces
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

function Pieces({ pending, ...rail }: PieceRailProps & { pending?: boolean }) {
  if (!pending && !rail.items.length) return null;
  return (
    <View style={styles.rail}>
      {pending ? <RailPlaceholder /> : <PieceRail keepAll {...rail} />}
    </View>
  );
}

/** What a compact piece card adds below its square image. */
const CARD_TEXT_HEIGHT = 189;

function RailPlaceholder() {
  const pulse = usePulse();
  const width = useRailCardWidth();
  const card = { pulse, width, height: width + CARD_TEXT_HEIGHT, radius: 14 } as const;
  return (
    <View aria-hidden style={styles.placeholder}>
      <PulsingSkeleton pulse={pulse} width={190} height={18} style={styles.title} />
      <HStack gap={12}>
        <PulsingSkeleton {...card} />
        <PulsingSkeleton {...card} />
      </HStack>
    </View>
  );
}

const styles = StyleSheet.create({
  rail: { marginTop: 22 },
  placeholder: { gap: 8, paddingLeft: SCREEN_MARGIN },
  title: { marginVertical: 7 },
});
