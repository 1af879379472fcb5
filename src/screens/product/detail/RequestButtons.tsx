import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { Icon, type IconName } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { panelBorder } from './Panel';
import type { PieceDetail } from './usePieceDetail';
import { canTryOn } from '../tryOn/piece';

/** One tap asks for a price or orders the piece. */
export function RequestButtons({ page }: { page: PieceDetail }) {
  const { actions, request, piece, detail, photos } = page;
  const mayTry = actions.onTryOn && photos.length > 0 && canTryOn(detail?.product);
  return (
    <View style={frame.row}>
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
      {piece && mayTry ? (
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
    </View>
  );
}

interface CtaProps {
  label: string;
  icon: IconName;
  gold?: boolean;
  dark?: boolean;
  onPress: () => void;
}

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
      <Text numberOfLines={2} style={[styles.label, gold && styles.onGold]}>
        {label}
      </Text>
    </Touchable>
  );
}

const frame = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    cta: {
      flexGrow: 1,
      flexBasis: '44%',
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 8,
      minHeight: 48,
      paddingHorizontal: 10,
      borderWidth: 1,
      borderRadius: 12,
      borderColor: t.dark ? panelBorder(t) : t.line,
      backgroundColor: t.card,
    },
    gold: { borderColor: t.primary, backgroundColor: t.primary },
    dark: { backgroundColor: t.surface || t.card },
    label: {
      flexShrink: 1,
      color: t.ink,
      fontSize: 14,
      lineHeight: 19,
      fontWeight: '700',
      textAlign: 'center',
    },
    onGold: { color: t.onPrimary },
  });
