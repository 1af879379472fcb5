/*
 * Offers a quotation, a purchase order, a live try-on and a chat, each only when its conditions
 * hold. The two requests go through the model's request object, whose `sending` value names the
 * one under way and changes that button's label. Try-on and chat are optional actions that take
 * the piece record, so their buttons need the piece as well.
 */
import { StyleSheet } from 'react-native';

import { canTryOn } from '@/screens/catalogue';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

import { panelBorder } from './Panel';
import type { PieceDetail } from './usePieceDetail';

export function RequestButtons({ model }: { model: PieceDetail }) {
  const { actions, request, piece, photos } = model;
  // Try-on has the most conditions: a piece with no photos gets no button, even if canTryOn
  // accepts it.
  return (
    <HStack wrap gap={8} align="stretch">
      {actions.on('quotation') ? (
        <Cta
          gold
          icon="document-text-outline"
          label={request.sending === 'quotation' ? 'Sending…' : 'Quotation'}
          onPress={() => request.send('quotation')}
        />
      ) : null}
      {actions.on('purchase_order') ? (
        <Cta
          icon="bag-handle-outline"
          label={request.sending === 'purchase_order' ? 'Sending…' : 'Purchase order'}
          onPress={() => request.send('purchase_order')}
        />
      ) : null}
      {piece && actions.onTryOn && photos.length > 0 && canTryOn(piece) ? (
        <Cta
          dark
          icon="aperture-outline"
          label="Try on live"
          onPress={() => actions.onTryOn?.(piece)}
        />
      ) : null}
      {piece && actions.onChat ? (
        <Cta
          icon="chatbubble-ellipses-outline"
          label="Chat"
          onPress={() => actions.onChat?.(piece)}
        />
      ) : null}
    </HStack>
  );
}

interface CtaProps {
  label: string;
  icon: IconName;
  gold?: boolean;
  dark?: boolean;
  onPress: () => void;
}

/**
 * Later styles win: `gold` replaces border and background and switches icon and text to the colour
 * for primary surfaces, while `dark` changes only the background. The visible label is also the
 * spoken one, so a screen reader gets "Sending…" too.
 */
function Cta({ label, icon, gold, dark, onPress }: CtaProps) {
  const styles = useStyles(makeStyles);
  const { ink, onPrimary } = useTheme();
  return (
    <Touchable
      noPressLoading
      accessibilityLabel={label}
      activeOpacity={0.8}
      onPress={onPress}
      style={[styles.cta, gold && styles.gold, dark && styles.dark]}
    >
      <Icon name={icon} size={18} color={gold ? onPrimary : ink} />
      <Text
        variant="body"
        weight="700"
        numberOfLines={2}
        style={styles.label}
        tone={gold ? 'onPrimary' : 'ink'}
      >
        {label}
      </Text>
    </Touchable>
  );
}

/**
 * Two buttons of at least 40% and a gap of 8 fit on a row, but three would need 120%. Growth fills
 * what is left, so a third button alone on its row takes the full width.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    cta: {
      flexGrow: 1,
      // Two per row, unless a long label needs more width.
      minWidth: '40%',
      maxWidth: '100%',
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 6,
      minHeight: 48,
      paddingHorizontal: 8,
      borderWidth: 1,
      borderRadius: 12,
      borderColor: t.dark ? panelBorder(t) : t.line,
      backgroundColor: t.card,
    },
    gold: { borderColor: t.primary, backgroundColor: t.primary },
    dark: { backgroundColor: t.surface || t.card },
    label: { flexShrink: 1, textAlign: 'center' },
  });
