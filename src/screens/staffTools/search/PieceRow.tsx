/*
 * Draws one piece as a pressable card with its photo, name, codes and number of certificates.
 * Without `checked` the card acts as a button, and with it as a checkbox. It holds no selection
 * itself: a press only calls `onPress`, and the parent passes the new `checked` value.
 */
import { StyleSheet } from 'react-native';

import { counted } from '@/lib/text';
import type { ExhibitionItem } from '@/screens/staffPieces';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { Icon, type IconName } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { CountPill } from '../CountPill';
import { codeLine, nameOf } from '../labels';

/**
 * Serves as both the requested image size and the drawn size, so the two stay in step.
 */
const PHOTO = 56;

interface PieceRowProps {
  piece: ExhibitionItem;
  certificates: number;
  badgeIcon: IconName;
  /** Makes the row a checkbox. */
  checked?: boolean;
  onPress: () => void;
}

export function PieceRow({ piece, certificates, badgeIcon, checked, onPress }: PieceRowProps) {
  const { primary, faint } = useTheme();
  const styles = useStyles(makeStyles);
  // Compared with undefined because false is a valid value: an unticked row must still show its
  // empty box.
  const hasTickBox = checked !== undefined;
  // The label repeats the name, codes and count because an explicit label replaces the inner texts
  // for screen readers.
  return (
    <Card style={[styles.card, checked && styles.checked]}>
      <Touchable
        accessibilityRole={hasTickBox ? 'checkbox' : 'button'}
        accessibilityLabel={`${nameOf(piece)}, ${codeLine(piece)}, ${counted(certificates, 'certificate')}`}
        accessibilityState={{ checked }}
        onPress={onPress}
        style={styles.row}
      >
        {hasTickBox && (
          <Icon
            name={checked ? 'checkbox' : 'square-outline'}
            size={24}
            color={checked ? primary : faint}
          />
        )}
        <SafeImage
          uri={sizedImageUrl(piece.thumbnail, PHOTO)}
          label=""
          iconName="diamond-outline"
          style={styles.photo}
        />
        <View style={styles.texts}>
          <Text variant="body" weight="700" numberOfLines={1} translate={false}>
            {nameOf(piece)}
          </Text>
          <Text variant="small" tone="sub" numberOfLines={1} translate={false}>
            {codeLine(piece)}
          </Text>
        </View>
        <CountPill icon={badgeIcon} count={certificates} filled={certificates > 0} />
      </Touchable>
    </Card>
  );
}

/**
 * The card has no padding and the row brings its own, so a press near the card's edge counts too.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: { padding: 0, marginBottom: t.spacing.sm },
    checked: { borderColor: t.primary },
    row: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 10 },
    photo: { width: PHOTO, height: PHOTO, borderRadius: t.radii.sm },
    texts: { flex: 1, minWidth: 0, gap: 2 },
  });
