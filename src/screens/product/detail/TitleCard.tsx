import { StyleSheet } from 'react-native';

import { useIsSaved, type PieceActions, type PieceRecord } from '@/screens/catalogue';
import { ACC } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { useAccent, useStyles, useTheme } from '@/theme/current';
import { serifFont } from '@/theme/typography';
import { hitSlopFor } from '@/ui/a11y/touchTarget';
import { Icon, type IconName } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { PieceFacts } from './facts';
import { chips } from './labels';
import { Panel } from './Panel';
import { PriceBox } from './PriceBox';
import { RequestButtons } from './RequestButtons';
import { sendByWhatsApp, sharePiece } from './share';
import type { PieceDetail } from './usePieceDetail';

/** What the piece is, what it costs, and how to get it. */
export function TitleCard({ page }: { page: PieceDetail }) {
  const styles = useStyles(makeStyles);
  const { primary } = useTheme();
  const { facts, asked } = page;
  if (!facts || !asked) return null;
  return (
    <Panel style={styles.card}>
      <View style={styles.head}>
        <View style={styles.names}>
          <Text translate={false} style={styles.code}>{`DESIGN ${facts.code}`}</Text>
          <Text accessibilityRole="header" aria-level={2} style={styles.title}>
            {facts.title || facts.code}
          </Text>
          {facts.number ? (
            <Text translate={false} style={styles.number}>{`Piece no. ${facts.number}`}</Text>
          ) : null}
        </View>

        <RoundBtn icon="share-social-outline" color={primary} onPress={() => sharePiece(asked)} />
        <RoundBtn icon="logo-whatsapp" color="#25D366" onPress={() => sendByWhatsApp(asked)} />
      </View>
      <Offer page={page} facts={facts} />
    </Panel>
  );
}

function Offer({ page, facts }: { page: PieceDetail; facts: PieceFacts }) {
  const styles = useStyles(makeStyles);
  const { actions, piece } = page;
  return (
    <>
      <View style={styles.chips}>
        {chips(facts, page.loaded.data !== undefined).map((chip) => (
          <Text key={chip} style={styles.chip}>
            {chip}
          </Text>
        ))}
      </View>
      <PriceBox stock={page.stock} certs={facts.certs} />

      <RequestButtons page={page} />
      {piece && actions.onSave ? <SaveRow piece={piece} actions={actions} /> : null}
    </>
  );
}

/** Of the quieter buttons. */
const HIGH = 44;

interface RoundBtnProps {
  icon: IconName;
  color?: string;
  onPress: () => unknown;
}

function RoundBtn({ icon, color, onPress }: RoundBtnProps) {
  const styles = useStyles(makeStyles);
  const { ink } = useTheme();
  return (
    <Touchable
      accessibilityLabel={icon === 'logo-whatsapp' ? 'Share on WhatsApp' : 'Share piece'}
      hitSlop={hitSlopFor(HIGH)}
      onPress={onPress}
      style={styles.round}
    >
      <Icon name={icon} size={18} color={color ?? ink} />
    </Touchable>
  );
}

const SAVED = '#e11d48';

function SaveRow({ piece, actions }: { piece: PieceRecord; actions: PieceActions }) {
  const accent = useAccent();
  const styles = useStyles(makeStyles);
  const isSaved = useIsSaved(actions, piece);
  return (
    <Touchable
      noPressLoading
      accessibilityState={{ selected: isSaved }}
      hitSlop={hitSlopFor(HIGH)}
      onPress={() => actions.onSave?.(piece)}
      style={[styles.save, isSaved && styles.saved]}
    >
      <Icon
        name={isSaved ? 'heart' : 'heart-outline'}
        size={18}
        color={isSaved ? SAVED : accent.deep}
      />
      <Text style={[styles.saveText, isSaved && styles.savedText]}>
        {isSaved ? 'Saved to your wishlist' : 'Save to wishlist'}
      </Text>
    </Touchable>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: { gap: 14 },
    head: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
    names: { flex: 1, minWidth: 0 },
    code: { color: t.sub, fontSize: 11, lineHeight: 16, fontWeight: '600', letterSpacing: 0.8 },
    title: { ...serifFont(t), color: t.ink, fontSize: 20, lineHeight: 27 },
    number: { color: t.sub, fontSize: 12.5, lineHeight: 18 },
    round: {
      width: HIGH,
      height: HIGH,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderRadius: 12,
      borderColor: t.line || ACC.a(0.16),
      backgroundColor: t.surface || t.card,
    },
    chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
    chip: {
      paddingHorizontal: 10,
      paddingVertical: 4,
      borderRadius: 13,
      overflow: 'hidden',
      backgroundColor: ACC.a(t.dark ? 0.2 : 0.08),
      color: t.ink,
      fontSize: 12,
      lineHeight: 17,
      fontWeight: '600',
    },
    save: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 8,
      minHeight: HIGH,
      borderWidth: 1,
      borderRadius: 12,
      borderColor: ACC.a(0.2),
    },
    saved: { borderColor: `${SAVED}44` },
    saveText: { color: t.ink, fontSize: 14, lineHeight: 20, fontWeight: '600' },
    savedText: { color: t.dark ? '#fb7185' : SAVED },
  });
