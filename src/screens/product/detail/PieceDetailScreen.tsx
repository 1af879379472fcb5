import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { asList, type Id } from '@/net/reading';
import { HeartBtn, useIsSaved, type OpenedCard, type PieceRecord } from '@/screens/catalogue';
import { useAccent } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { Screen } from '@/ui/layout/Screen';
import { Reveal } from '@/ui/motion/Reveal';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { AdviceCard, HelpCard } from './Advice';
import { stockStatus } from './labels';
import { Problem } from './Problem';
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

interface PieceDetailProps {
  id: Id;
  /** What the page stands with until the shop has answered. */
  card?: OpenedCard;
}

/** One piece of jewellery: seen closely, with its price, and asked for. Another id is another page. */
export const PieceDetailScreen = (props: PieceDetailProps) => (
  <PiecePage key={String(props.id)} {...props} />
);

function PiecePage({ id, card }: PieceDetailProps) {
  const page = usePieceDetail(id, card);
  const { facts, loaded } = page;
  if (!facts) return <NoPiece error={loaded.error} onRetry={page.again} />;
  return (
    <View style={styles.page}>
      <Screen
        title={facts.code}
        subtitle={`Stock & prices › ${facts.number || facts.code}`}
        style={styles.content}
      >
        <Media page={page} standIn={card?.picture} />
        <TitleCard page={page} />
        {loaded.data ? <Below page={page} /> : null}
      </Screen>
      {page.host}
    </View>
  );
}

function NoPiece({ error, onRetry }: { error: string | null; onRetry: () => unknown }) {
  const accent = useAccent();
  return (
    <Screen title="Piece">
      {error === null ? (
        <GlowSpinner size="large" color={accent.gold} style={styles.spinner} />
      ) : (
        <Problem
          center
          message={error}
          action="Retry"
          label="Retry piece details"
          onAction={onRetry}
        />
      )}
    </Screen>
  );
}

interface MediaProps {
  page: PieceDetail;
  standIn?: string;
}

/** The stage with all that can be seen of the piece, and the viewers that open over the page. */
function Media({ page, standIn }: MediaProps) {
  const { films, photos, loaded, detail, piece, actions } = page;
  const { width } = useStageSize();
  const gallery = useGallery(films.length + photos.length, width);
  const [isFirstIn, setFirstIn] = useState(false);
  const [viewer, open] = useState<'photos' | 'spin' | null>(null);
  const close = () => open(null);
  // A viewer comes with its first use, and stays as it was left.
  const [used, setUsed] = useState({ photos: false, spin: false });
  if (viewer && !used[viewer]) setUsed({ ...used, [viewer]: true });
  const media = { gallery, films, photos, isFirstIn };
  return (
    <View style={styles.media}>
      <MediaStage
        {...media}
        standIn={standIn}
        onFirstIn={() => setFirstIn(true)}
        onZoom={() => open('photos')}
      >
        {loaded.data && detail ? <Status {...stockStatus(detail.product)} /> : null}
        {piece && actions.onSave ? <Heart piece={piece} page={page} /> : null}
      </MediaStage>

      <MediaStrip {...media} onSpin={() => open('spin')} />
      {used.photos ? (
        <ZoomModal
          visible={viewer === 'photos'}
          images={photos}
          index={Math.max(0, gallery.at - films.length)}
          trackId={detail?.product.id ?? ''}
          onClose={close}
        />
      ) : null}
      {used.spin ? (
        <Spin360Modal visible={viewer === 'spin'} images={photos} onClose={close} />
      ) : null}
    </View>
  );
}

function Status({ text, tint }: { text: string; tint: string }) {
  return (
    <View style={[styles.status, { borderColor: `${tint}44` }]}>
      <View style={[styles.dot, { backgroundColor: tint }]} />
      <Text style={[styles.statusText, { color: legible(tint, '#ffffff') }]}>{text}</Text>
    </View>
  );
}

function Heart({ piece, page: { actions } }: { piece: PieceRecord; page: PieceDetail }) {
  const isSaved = useIsSaved(actions, piece);
  return (
    <View style={styles.heart}>
      <HeartBtn size={44} icon={20} on={isSaved} onPress={() => actions.onSave?.(piece)} />
    </View>
  );
}

/** All that can wait until the piece, its price and the ways to ask for it are there. */
function Below({ page }: { page: PieceDetail }) {
  const { facts, detail, rails } = page;
  if (!facts || !detail) return null;
  return (
    <>
      <Reveal index={2}>
        <SpecTiles facts={facts} />
      </Reveal>

      <Reveal index={3}>
        <DetailsCard facts={facts} stones={detail.stone} />
      </Reveal>

      <AdviceCard isRing={facts.isRing} />

      <HelpCard page={page} />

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

const styles = StyleSheet.create({
  page: { flex: 1 },
  spinner: { marginTop: 60, alignSelf: 'center' },
  content: { gap: 14, paddingBottom: 120 },
  media: { gap: 10 },
  status: {
    position: 'absolute',
    top: 10,
    left: 10,
    maxWidth: '70%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderWidth: 1,
    borderRadius: 14,
    backgroundColor: 'rgba(255,255,255,0.96)',
  },
  dot: { width: 7, height: 7, borderRadius: 4 },
  statusText: { flexShrink: 1, fontSize: 12, lineHeight: 17, fontWeight: '700' },
  heart: { position: 'absolute', top: 8, right: 8 },
});
