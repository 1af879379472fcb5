/*
 * Assembles the home tab: a background, one scrolling column, the piece action bar and the side
 * drawer. `useHome` supplies the data for all sections; the top ones read it directly and the feed
 * reads a deferred copy. Feature switches decide which sections appear, some of them together with
 * module settings or the presence of content. A single animated scroll value links the scroll view
 * to the header's parallax.
 */
import { useDeferredValue, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useConfig, useCurrency } from '@/context/app';
import { onOff } from '@/lib/onOff';
import { usePieceActions } from '@/screens/catalogue';
import { Animated } from '@/ui/Animated';
import { ON_DRAG } from '@/ui/keyboard';
import { AppBg } from '@/ui/layout/AppBg';
import { useBottomPadding } from '@/ui/layout/insets';
import { usePullToRefresh } from '@/ui/layout/RefreshScrollView';
import { SCREEN_WIDTH } from '@/ui/layout/Screen';
import { ParallaxLayer } from '@/ui/motion/ParallaxLayer';
import { NATIVE_DRIVER, useAnimatedValue, useReducedEffects } from '@/ui/motion/useLoop';
import { useNav } from '@/ui/navigation/nav';
import { useTabSwitch } from '@/ui/navigation/tabSwitch';
import { View } from '@/ui/View';

import { ActivitySlot } from './ActivitySlot';
import { CampaignBanner, PromoStrip, PromoStripPlaceholder } from './banners';
import { CategoryStrip } from './CategoryStrip';
import { Feed } from './Feed';
import { Greeting, SearchEntry } from './Greeting';
import { QuickStats } from './QuickStats';
import { TopBar } from './TopBar';
import { useHome } from './useHome';
import type { Category } from '../categories';
import { SideDrawer } from '../drawer/SideDrawer';
import { HeroPlaceholder, HeroSlider } from '../sections/HeroSlider';

/**
 * Sections that load above the visible part don't push it down. The header can't be the anchor,
 * because it moves with the parallax; a page that is at its top stays there.
 */
const KEEP_POSITION = { minIndexForVisible: 1, autoscrollToTopThreshold: 0 };

export function HomeTab() {
  const { feat, moduleConfig, store } = useConfig();
  const nav = useNav();
  const switchTab = useTabSwitch();
  // Has to come before `useHome`, which takes `actions.sym`. `bar` and `host` are rendered beside
  // the scroll view, so they don't scroll away with the page.
  const { actions, bar, host } = usePieceActions('home');
  const home = useHome(actions.sym);
  const { money } = useCurrency();
  // Created here, since in the JSX it would be a new object after each response and re-render all
  // cards.
  const cardActions = { ...actions, money };
  // Gives both the pull control and a button. The button sits in the greeting, or stands alone
  // when the greeting is off, so refreshing never depends on that feature.
  const refresh = usePullToRefresh(home.refresh);
  const [drawerOpen, setDrawerOpen] = useState(false);
  // Scroll events write to this animated value and not to React state, so scrolling doesn't
  // re-render the tab.
  const scrollY = useAnimatedValue(0);
  const reducedEffects = useReducedEffects();
  // The floor of 118 holds until the bottom padding exceeds 86: a padding of 34 gives 66 and so
  // 118, while 90 gives 122.
  const paddingBottom = Math.max(118, useBottomPadding() + 32);
  // The feed lies below the fold, so it renders after the top has been painted.
  const feed = useDeferredValue<typeof home | null>(home, null);

  // Taken from the current `home`, so the top sections can be briefly ahead of the feed after an
  // update.
  const { content, categories, pending } = home;
  const settings = moduleConfig('home');
  const on = (key: string) => feat('home', key);
  const openShop = () => switchTab('shop');
  // A null id means no particular category, so the shop opens without a filter. An id of 7 named
  // "Rings" opens it with `category: 7` and `category_name: 'Rings'`. The category strip and the
  // drawer both use this.
  const openCategory = ({ id, name }: Category) =>
    id === null ? openShop() : switchTab('shop', { category: id, category_name: name });

  // The parallax layer has to stay the first child of the scroll view, because `KEEP_POSITION`
  // starts at index 1 in order to skip it. With reduced effects its factor is 0. Promo strip and
  // hero placeholders depend on `pending.content`, the real sections on their content. The
  // drawer's `offers` entry leads to the shop tab; its other keys are used as tab names unchanged.
  return (
    <View style={styles.fill}>
      <AppBg />
      <Animated.ScrollView
        refreshControl={refresh.control}
        keyboardDismissMode={ON_DRAG}
        showsVerticalScrollIndicator={false}
        maintainVisibleContentPosition={KEEP_POSITION}
        scrollEventThrottle={16}
        onScroll={Animated.event([{ nativeEvent: { contentOffset: { y: scrollY } } }], {
          useNativeDriver: NATIVE_DRIVER,
        })}
        contentContainerStyle={[styles.column, { paddingBottom }]}
      >
        <ParallaxLayer scrollY={scrollY} factor={reducedEffects ? 0 : 0.12} fadeAt={320}>
          <TopBar onMenu={() => setDrawerOpen(true)} />
          {on('greeting') ? <Greeting right={refresh.button} /> : refresh.button}
          {on('search_bar') ? <SearchEntry /> : null}
        </ParallaxLayer>
        {on('activity_strip') ? <ActivitySlot /> : null}
        {store?.campaign?.headline ? (
          <CampaignBanner campaign={store.campaign} onPress={openShop} />
        ) : null}
        {on('promo_strip') && pending.content ? <PromoStripPlaceholder /> : null}
        {on('promo_strip') && content.promoStrip ? (
          <PromoStrip text={content.promoStrip} onPress={openShop} />
        ) : null}
        {on('hero_slider') && pending.content ? <HeroPlaceholder /> : null}
        {on('hero_slider') && content.hero.length ? (
          <HeroSlider slides={content.hero} onPress={openShop} />
        ) : null}
        {on('quick_stats') && onOff(settings.show_quick_stats) ? (
          <QuickStats keys={settings.quick_stats} counts={home.counts} />
        ) : null}
        {on('category_strip') && onOff(settings.show_categories) ? (
          <CategoryStrip categories={categories} onCategory={openCategory} />
        ) : null}
        {feed ? <Feed home={feed} actions={cardActions} /> : null}
      </Animated.ScrollView>
      {bar}
      {host}
      <SideDrawer
        visible={drawerOpen}
        onClose={() => setDrawerOpen(false)}
        categories={categories}
        onCategory={openCategory}
        onNav={(key) => switchTab(key === 'offers' ? 'shop' : key)}
        onSupport={() => nav?.navigate('Contact')}
      />
    </View>
  );
}

/**
 * On a window wider than `SCREEN_WIDTH` the column stops growing and is centred.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  column: { width: '100%', maxWidth: SCREEN_WIDTH, alignSelf: 'center' },
});
