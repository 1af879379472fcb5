/*
 * Lays out the screen for one piece. The route's id keys the content, which gets a single model
 * from usePieceDetail and hands it down, so the gallery, title card and lower sections all read
 * the same piece and actions. Until the model has facts, a spinner or an error with a retry takes
 * the whole page. The sections inside BelowFold also need the detail record, which can be missing
 * while the gallery and title already show. Which viewer is open is state of the gallery part, not
 * of the model.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import type { PieceRecord } from '@/net/piece';
import { asId, asList, firstText, type Fields, type Id } from '@/net/reading';
import { HeartBtn, useIsSaved, useMyHold, type PieceActions } from '@/screens/catalogue';
import { useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { BelowFold } from '@/ui/layout/BelowFold';
import { HStack } from '@/ui/layout/HStack';
import { Screen } from '@/ui/layout/Screen';
import { Reveal } from '@/ui/motion/Reveal';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { AdviceCard, HelpCard } from './Advice';
import { stockStatus } from './labels';
import { readRailItem } from './rail';
import { PortalRail, RelatedRail } from './Rails';
import { DetailsCard, SpecTiles } from './Specs';
import { TitleCard } from './TitleCard';
import { usePieceDetail, type PieceDetail } from './usePieceDetail';
import { MediaStage, useStageSize } from '../media/MediaStage';
import { MediaStrip } from '../media/MediaStrip';
import { Spin360Modal } from '../media/Spin360Modal';
import { useGallery } from '../media/useGallery';
import { ZoomModal } from '../media/ZoomModal';

/** Keyed by id, so that no state carries over from one piece to another. */
export function PieceDetailScreen(params: ScreenProps<'Product'>) {
  // The fallback keeps both the key and the hook's argument defined when asId can't read an id.
  const id = asId(params.id) ?? '';
  return <PieceDetailContent key={id} id={id} />;
}

function PieceDetailContent({ id }: { id: Id }) {
  const model = usePieceDetail(id);
  const { facts, detail, error, retry } = model;
  // Tests the facts and not the error: once there are facts the page stays up, even if an error is
  // set as well.
  if (!facts) return <LoadingOrError error={error} onRetry={retry} />;
  // The model's host sits beside Screen rather than inside it, and isn't rendered while the
  // spinner or the error is showing.
  return (
    <View style={styles.root}>
      <Screen
        title={facts.code}
        subtitle={`Stock & prices › ${firstText(detail?.product, 'name') || facts.code}`}
        style={styles.content}
      >
        <Reveal index={0}>
          <Media model={model} />
        </Reveal>
        <Reveal index={1}>
          <TitleCard model={model} />
        </Reveal>
        <BelowFold>
          <DetailSections model={model} />
        </BelowFold>
      </Screen>
      {model.host}
    </View>
  );
}

/**
 * Without facts, a null error means that the load is still under way. Any string counts as a
 * failure and brings the retry button.
 */
function LoadingOrError({ error, onRetry }: { error: string | null; onRetry: () => unknown }) {
  const { primary, danger } = useTheme();
  return (
    <Screen title="Piece">
      {error === null ? (
        <GlowSpinner size="large" color={primary} style={styles.spinner} />
      ) : (
        <FeedbackState
          error
          message={error}
          muted={danger}
          retryLabel="Retry piece details"
          onRetry={onRetry}
        />
      )}
    </Screen>
  );
}

/** The gallery, its thumbnails and the full-screen viewers. */
function Media({ model }: { model: PieceDetail }) {
  const { videos, photos, detail, piece, actions } = model;
  const { width } = useStageSize();
  // Videos take the first places in the gallery and photos follow. With 2 videos and 3 photos
  // there are 5 places, and index 3 is photos[1], so ZoomModal gets 3 - 2 = 1. On a video the
  // difference is negative, and Math.max turns it into 0, the first photo.
  const gallery = useGallery(videos.length + photos.length, width);
  // Goes from false to true and never back within one mount. Another piece starts at false again,
  // because its key remounts the content.
  const [firstSettled, setFirstSettled] = useState(false);
  // One value names the open viewer, so the two can't be open together. Closing sets it to null
  // and leaves `mounted` alone.
  const [viewer, setViewer] = useState<'photos' | 'spin' | null>(null);
  const close = () => setViewer(null);
  // A viewer mounts on first use and then stays mounted, to keep its state.
  const [mounted, setMounted] = useState({ photos: false, spin: false });
  // Setting state during render makes React render again at once, and the test of `mounted` ends
  // the loop. Opening the photos first gives { photos: true, spin: false }; later openings change
  // only `visible`.
  if (viewer && !mounted[viewer]) setMounted({ ...mounted, [viewer]: true });
  const media = { gallery, videos, photos, firstSettled };
  // The pill needs both the detail's product and the piece record, while the heart needs the piece
  // and a save action, so either can show without the other.
  return (
    <View style={styles.media}>
      <MediaStage
        {...media}
        onFirstSettled={() => setFirstSettled(true)}
        onZoom={() => setViewer('photos')}
      >
        {detail && piece ? (
          <Status product={detail.product} piece={piece} actions={actions} />
        ) : null}
        {piece && actions.onSave ? <Heart piece={piece} model={model} /> : null}
      </MediaStage>

      <MediaStrip {...media} onSpin={() => setViewer('spin')} />
      {mounted.photos ? (
        <ZoomModal
          visible={viewer === 'photos'}
          images={photos}
          index={Math.max(0, gallery.index - videos.length)}
          trackId={detail?.product.id ?? ''}
          onClose={close}
        />
      ) : null}
      {mounted.spin ? (
        <Spin360Modal visible={viewer === 'spin'} images={photos} onClose={close} />
      ) : null}
    </View>
  );
}

interface StatusProps {
  product: Fields;
  piece: PieceRecord;
  actions: PieceActions;
}

/** The translucent status pill as it looks on a dark card. */
const PILL_ON_DARK = '#f6f6f7';

function Status({ product, piece, actions }: StatusProps) {
  const isOwn = useMyHold(actions, piece) !== null;
  // A hold counts only when it isn't the user's own: with on_hold true and a hold found by
  // useMyHold, stockStatus gets false.
  const { text, tint } = stockStatus(product, piece.on_hold && !isOwn);
  // The suffix 44 adds an alpha of 68/255, about 27%, so the tint must be a six-digit hex colour.
  // The dot keeps the plain tint, but the words go through legible, because they stand on a nearly
  // white pill.
  return (
    <HStack gap={6} style={[styles.status, { borderColor: `${tint}44` }]}>
      <View style={[styles.dot, { backgroundColor: tint }]} />
      <Text
        variant="caption"
        weight="700"
        style={[styles.statusText, { color: legible(tint, PILL_ON_DARK) }]}
      >
        {text}
      </Text>
    </HStack>
  );
}

/**
 * A component of its own, so that the useIsSaved hook runs only when there is a piece to ask
 * about.
 */
function Heart({ piece, model: { actions } }: { piece: PieceRecord; model: PieceDetail }) {
  const isSaved = useIsSaved(actions, piece);
  return (
    <View style={styles.heart}>
      <HeartBtn size={44} icon={20} on={isSaved} onPress={() => actions.onSave?.(piece)} />
    </View>
  );
}

function DetailSections({ model }: { model: PieceDetail }) {
  const { facts, detail, rails } = model;
  if (!facts || !detail) return null;
  // The Reveal indexes carry on from 0 and 1, used by the gallery and the title card. Each portal
  // rail has its own load, so one can fail and be retried while the other shows its pieces. The
  // related pieces come with the detail record and need no load.
  return (
    <>
      <Reveal index={2}>
        <SpecTiles facts={facts} />
      </Reveal>

      <Reveal index={3}>
        <DetailsCard facts={facts} />
      </Reveal>

      <AdviceCard isRing={facts.isRing} />

      <HelpCard model={model} />

      <PortalRail
        filtered
        title="Complete the Look"
        subtitle="Pairs beautifully with this piece"
        load={rails.look}
      />

      <PortalRail
        title="Similar Styles"
        subtitle="Other pieces you may like"
        load={rails.similar}
      />

      <RelatedRail items={asList(detail.related, readRailItem)} />
    </>
  );
}

/**
 * The pill's maximum width keeps it clear of the heart: on a stage 360 wide it ends by 10 + 252 =
 * 262, and the heart starts at 360 - 8 - 44 = 308. Longer text shrinks to fit.
 */
const styles = StyleSheet.create({
  root: { flex: 1 },
  spinner: { marginTop: 60, alignSelf: 'center' },
  content: { gap: 14, paddingBottom: 120 },
  media: { gap: 10 },
  status: {
    position: 'absolute',
    top: 10,
    left: 10,
    maxWidth: '70%',
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderWidth: 1,
    borderRadius: 14,
    backgroundColor: 'rgba(255,255,255,0.96)',
  },
  dot: { width: 7, height: 7, borderRadius: 4 },
  statusText: { flexShrink: 1 },
  heart: { position: 'absolute', top: 8, right: 8 },
});
