/*
 * Loads one piece by its route id and arranges the cards of the product screen around it. The
 * outer component settles the id, the loader shows a skeleton, an error or the piece, and only a
 * loaded piece reaches the component that builds the page. That component owns the decisions
 * several cards share, such as whether prices show and whether a consultation may be asked for.
 * One consultation model links the best-price button, the advice card and the dialog, so either
 * entry point drives the same dialog.
 */
import { StyleSheet } from 'react-native';

import { useConfig } from '@/context/app';
import { asId, firstText, type Id } from '@/net/reading';
import { HeaderActions, RecoRow, useShowPrice } from '@/screens/catalogue';
import { useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { PulsingSkeleton, usePulse } from '@/ui/feedback/Skeleton';
import { HStack } from '@/ui/layout/HStack';
import { useBottomInset } from '@/ui/layout/insets';
import { Screen, SCREEN_MARGIN } from '@/ui/layout/Screen';
import { useContentWidth } from '@/ui/lists/Rail';
import { useNav } from '@/ui/navigation/nav';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { View } from '@/ui/View';

import { chatContext, useShare, useSwitches } from './actions';
import { ChatButton } from './ChatButton';
import { ConsultationCard, ConsultationDialog, useConsultation } from './Consultation';
import { KeyDetailsCard, StonesCard } from './DetailCards';
import { Gallery } from './Gallery';
import { DescriptionCard, RelatedRow, ReviewsCard, TrustCard } from './InfoCards';
import { MainCard } from './MainCard';
import type { ClassicPiece } from './piece';
import { useClassicPiece } from './useClassicPiece';
import { ProductCertificates } from '../certificates/ProductCertificates';

/** The classic product screen, which only notifications open. Keyed by id, so no state carries over. */
export function ProductScreen(params: ScreenProps<'ProductClassic'>) {
  // asId can return null; the fallback makes sure the loader gets an id that is not null.
  const id = asId(params.id) ?? '';
  return <ProductLoader key={id} id={id} />;
}

/**
 * The piece is tested before the error, so an error reported while a piece is held doesn't replace
 * the page. Keeping the page in its own component lets its hooks rely on a loaded piece, since
 * hooks can't be called after a conditional return.
 */
function ProductLoader({ id }: { id: Id }) {
  const { piece, error, retry, ...extras } = useClassicPiece(id);
  if (piece) return <Product piece={piece} {...extras} />;
  return (
    <Screen style={styles.content}>
      {error ? <FeedbackState error message={error} onRetry={retry} /> : <ProductSkeleton />}
    </Screen>
  );
}

/**
 * Derived from the hook's return type, so a change there shows up here as a type error instead of
 * drifting apart.
 */
type Extras = Pick<ReturnType<typeof useClassicPiece>, 'media' | 'completeSet' | 'reviews'>;

function Product({ piece, media, completeSet, reviews }: Extras & { piece: ClassicPiece }) {
  const { product } = piece;
  const nav = useNav();
  const { canChat } = useConfig();
  const isOn = useSwitches();
  // Every price on the page follows this one value, and so does the share text. RecoRow takes the
  // opposite flag, hence the negation there.
  const showPrice = useShowPrice(isOn('price_display'));
  // Called even when consultation is off, because a hook must run on every render.
  const consultation = useConsultation(piece);
  // Extra room below the last card on top of the device's inset: an inset of 34 gives 154.
  const paddingBottom = useBottomInset() + 120;
  // The switch and the piece must both allow it. When either refuses, the best-price button and
  // the advice card go together.
  const canConsult = isOn('ask_question') && piece.allowsConsultation;
  // The chat button and the dialog are siblings of Screen, not children, so they stay out of the
  // page's content. The chat context is built on press, so it carries the public image known at
  // that moment. The generated description is preferred, with the plain one as fallback.
  return (
    <View style={styles.root}>
      <Screen
        dismissKeyboardOnDrag
        right={<TopActions piece={piece} showPrice={showPrice} />}
        style={[styles.content, { paddingBottom }]}
      >
        <Gallery piece={piece} media={media} />
        <MainCard
          piece={piece}
          showPrice={showPrice}
          onBestPrice={canConsult ? consultation.askForPrice : undefined}
        />
        {isOn('trust_badges') ? <TrustCard /> : null}
        {isOn('specifications') ? <KeyDetailsCard piece={piece} /> : null}
        <StonesCard piece={piece} />
        <ProductCertificates
          itemId={asId(product.id)}
          itemCode={piece.code}
          itemName={firstText(product, 'name')}
          product={product}
          stoneRows={piece.stones}
        />
        <DescriptionCard text={firstText(product, 'ai_description', 'description')} />
        {reviews ? <ReviewsCard reviews={reviews} /> : null}
        {canConsult ? <ConsultationCard onPress={consultation.askForAdvice} /> : null}
        {isOn('related_products') ? (
          <View style={styles.rails}>
            <RelatedRow pieces={piece.related} showPrice={showPrice} />
            <RecoRow title="Complete the Set" items={completeSet} hidePrice={!showPrice} />
          </View>
        ) : null}
      </Screen>
      {canChat ? (
        <ChatButton
          onPress={() =>
            nav?.navigate('ClientChat', { context: chatContext(piece, media.publicImage) })
          }
        />
      ) : null}
      <ConsultationDialog model={consultation} />
    </View>
  );
}

/**
 * Sits in the screen's header slot and reads the switches itself. `showPrice` is handed on to
 * sharing, so the shared text follows the same price rule as the page.
 */
function TopActions({ piece, showPrice }: { piece: ClassicPiece; showPrice: boolean }) {
  const nav = useNav();
  const { primary, dark } = useTheme();
  const isOn = useSwitches();
  const share = useShare(piece, showPrice);
  return (
    <HStack gap={4} style={styles.actions}>
      {isOn('share_buttons') ? (
        <IconButton icon="share-social-outline" label="Share piece" onPress={share} />
      ) : null}
      <HeaderActions
        gold={primary}
        dark={dark}
        showWishlist={isOn('add_to_wishlist')}
        showCart={isOn('cart_icon')}
        onWishlist={() => nav?.navigate('Main', { tab: 'wishlist' })}
        onCart={() => nav?.navigate('Cart')}
      />
    </HStack>
  );
}

/**
 * All blocks share one pulse and so fade in step. Sizes are close to the real page to limit the
 * jump when it loads: at a width of 400 the picture block is 360 high, against 368 for the real
 * frame. The wrapper repeats the content gap, because Screen's own gap doesn't reach inside its
 * single child.
 */
function ProductSkeleton() {
  const pulse = usePulse();
  const width = useContentWidth();
  return (
    <View role="progressbar" aria-label="Loading" style={styles.content}>
      <PulsingSkeleton pulse={pulse} height={width * 0.9} radius={20} />
      <HStack gap={8}>
        {[0, 1, 2, 3].map((key) => (
          <PulsingSkeleton key={key} pulse={pulse} width={56} height={56} radius={12} />
        ))}
      </HStack>
      <PulsingSkeleton pulse={pulse} width={110} height={11} />
      <PulsingSkeleton pulse={pulse} width="72%" height={26} />
      <PulsingSkeleton pulse={pulse} width="45%" height={15} />
      <HStack gap={8}>
        {[0, 1, 2].map((key) => (
          <PulsingSkeleton key={key} pulse={pulse} width={86} height={32} radius={16} />
        ))}
      </HStack>
      <PulsingSkeleton pulse={pulse} height={110} radius={16} />
      <PulsingSkeleton pulse={pulse} height={130} radius={16} />
    </View>
  );
}

/**
 * The negative margin cancels the screen's side margin, so the rails scroll from edge to edge.
 */
const styles = StyleSheet.create({
  root: { flex: 1 },
  content: { gap: 14 },
  actions: { paddingRight: 8 },
  rails: { gap: 14, marginHorizontal: -SCREEN_MARGIN },
});
