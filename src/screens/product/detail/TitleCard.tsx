/*
 * Builds the card with a piece's codes and title, its share buttons, trade price, request buttons
 * and list buttons. The model goes from the card to its offer part, which passes on the stock, the
 * actions and the piece. Save and compare learn from hooks whether the piece is on their list and
 * show it through one common button. No component here keeps state of its own.
 */
import { StyleSheet } from 'react-native';

import { useConfig } from '@/context/app';
import type { PieceRecord } from '@/net/piece';
import type { Id } from '@/net/reading';
import { useIsSaved, type PieceActions } from '@/screens/catalogue';
import { ACC } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { useAccent, useStyles, useTheme } from '@/theme/current';
import { serifFont } from '@/theme/typography';
import { hitSlopFor } from '@/ui/a11y/touchTarget';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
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
import { useCompare } from '../compare/useCompare';

/** The piece's title, price and actions. */
export function TitleCard({ model }: { model: PieceDetail }) {
  const styles = useStyles(makeStyles);
  const { facts, summary } = model;
  // Sharing works from the summary and the rest from the facts, so the card waits for both. The
  // test also lets the press handlers use the summary without a null check.
  if (!facts || !summary) return null;
  // The heading falls back to the design code when there is no title. The design code and piece
  // number are identifiers, so their lines aren't translated.
  return (
    <Panel style={styles.card}>
      <HStack gap={8} align="flex-start">
        <View style={styles.names}>
          <Text translate={false} style={styles.code}>{`DESIGN ${facts.code}`}</Text>
          <Text accessibilityRole="header" aria-level={2} style={styles.title}>
            {facts.title || facts.code}
          </Text>
          {facts.number ? (
            <Text
              variant="caption"
              tone="sub"
              translate={false}
            >{`Piece no. ${facts.number}`}</Text>
          ) : null}
        </View>

        <RoundBtn icon="share-social-outline" onPress={() => sharePiece(summary)} />
        <RoundBtn icon="logo-whatsapp" color="#25D366" onPress={() => sendByWhatsApp(summary)} />
      </HStack>
      <Offer model={model} facts={facts} />
    </Panel>
  );
}

/**
 * Takes the facts separately from the model, because TitleCard has already ruled out null for
 * them.
 */
function Offer({ model, facts }: { model: PieceDetail; facts: PieceFacts }) {
  const styles = useStyles(makeStyles);
  const { feat } = useConfig();
  const { actions, piece } = model;
  // Chips are keyed by their text, so chips() must not return the same text twice. Saving needs
  // the piece and a save action, and comparing needs the piece and the feature switch, so either
  // button can be absent.
  return (
    <>
      <HStack wrap gap={6}>
        {chips(facts).map((chip) => (
          <Text variant="caption" weight="600" key={chip} style={styles.chip}>
            {chip}
          </Text>
        ))}
      </HStack>
      <PriceBox stock={model.stock} certs={facts.certs} />

      <RequestButtons model={model} />
      {piece && actions.onSave ? <SaveButton piece={piece} actions={actions} /> : null}
      {piece && feat('product', 'compare') ? <CompareButton id={piece.id} /> : null}
    </>
  );
}

/**
 * Used for drawing and for hitSlopFor, so the extra touch area follows when the size changes.
 */
const SECONDARY_BUTTON_SIZE = 44;

interface RoundBtnProps {
  icon: IconName;
  color?: string;
  onPress: () => unknown;
}

function RoundBtn({ icon, color, onPress }: RoundBtnProps) {
  const styles = useStyles(makeStyles);
  const { ink } = useTheme();
  // The icon has no text, and its name alone picks the spoken label: anything but the WhatsApp
  // logo is announced as "Share piece".
  return (
    <Touchable
      accessibilityLabel={icon === 'logo-whatsapp' ? 'Share on WhatsApp' : 'Share piece'}
      hitSlop={hitSlopFor(SECONDARY_BUTTON_SIZE)}
      onPress={onPress}
      style={styles.round}
    >
      <Icon name={icon} size={18} color={color ?? ink} />
    </Touchable>
  );
}

const SAVED_COLOR = '#e11d48';

/**
 * Reads the saved state through the same hook as the heart on the gallery, with the same actions
 * and piece.
 */
function SaveButton({ piece, actions }: { piece: PieceRecord; actions: PieceActions }) {
  const { dark } = useTheme();
  const isOn = useIsSaved(actions, piece);
  // An unsaved piece passes no colour, so ListButton uses the accent for the icon and leaves the
  // text at its default. A saved one gets a lighter red on the dark theme.
  return (
    <ListButton
      icon={isOn ? 'heart' : 'heart-outline'}
      title={isOn ? 'Saved to your wishlist' : 'Save to wishlist'}
      color={isOn ? (dark ? '#fb7185' : SAVED_COLOR) : undefined}
      isOn={isOn}
      onPress={() => actions.onSave?.(piece)}
    />
  );
}

/**
 * The title stays the same in both states; the icon, the border and the selected state tell them
 * apart.
 */
function CompareButton({ id }: { id: Id }) {
  const { isOn, toggle } = useCompare(id);
  return (
    <ListButton
      icon={isOn ? 'checkmark-circle' : 'git-compare-outline'}
      title="Compare"
      isOn={isOn}
      onPress={toggle}
    />
  );
}

interface ListButtonProps {
  icon: IconName;
  title: string;
  color?: string;
  /** The piece is on the list. */
  isOn: boolean;
  onPress: () => unknown;
}

/** Adds the piece to a list, or removes it. */
function ListButton({ icon, title, color, isOn, onPress }: ListButtonProps) {
  const accent = useAccent();
  const styles = useStyles(makeStyles);
  // The suffix 44 is an alpha of about 27%: '#e11d48' gives the border '#e11d4844'. Both `color`
  // and the deep accent must therefore be six-digit hex colours. When the piece isn't on the list,
  // the border from the style sheet remains.
  return (
    <Touchable
      noPressLoading
      accessibilityState={{ selected: isOn }}
      hitSlop={hitSlopFor(SECONDARY_BUTTON_SIZE)}
      onPress={onPress}
      style={[styles.list, isOn && { borderColor: `${color ?? accent.deep}44` }]}
    >
      <Icon name={icon} size={18} color={color ?? accent.deep} />
      <Text variant="body" weight="600" style={color ? { color } : null}>
        {title}
      </Text>
    </Touchable>
  );
}

/**
 * List buttons have a minimum height, so larger text can make them taller, while the round buttons
 * hold only an icon and stay fixed. A chip clips its content so that its background follows the
 * rounded corners.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: { gap: 14 },
    names: { flex: 1, minWidth: 0 },
    code: { color: t.sub, fontSize: 11, lineHeight: 16, fontWeight: '600', letterSpacing: 0.8 },
    title: { ...serifFont(t), color: t.ink, fontSize: 20, lineHeight: 27 },
    round: {
      width: SECONDARY_BUTTON_SIZE,
      height: SECONDARY_BUTTON_SIZE,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderRadius: 12,
      borderColor: t.line || ACC.a(0.16),
      backgroundColor: t.surface || t.card,
    },
    chip: {
      paddingHorizontal: 10,
      paddingVertical: 4,
      borderRadius: 13,
      overflow: 'hidden',
      backgroundColor: ACC.a(t.dark ? 0.2 : 0.08),
    },
    list: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 8,
      minHeight: SECONDARY_BUTTON_SIZE,
      borderWidth: 1,
      borderRadius: 12,
      borderColor: ACC.a(0.2),
    },
  });
