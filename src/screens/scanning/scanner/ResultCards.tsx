/*
 * Draws the cards that end a scan: a match, a miss or a failed lookup. Each builds its own content
 * and hands it to `ResultCard`, which supplies the shared frame and the two buttons at the bottom.
 * The cards hold no scan state; a press goes straight to a handler from the caller, which decides
 * what happens next.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Icon } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { SafeImage } from '@/ui/media/SafeImage';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { isItf } from './liveReads';
import type { ScanProfile } from './profiles';
import { missText } from './texts';
import type { ScanCard } from './types';

/**
 * `code` and `type` describe the barcode as it was read, which can differ from the code on the
 * found piece.
 */
interface ResultProps {
  code: string;
  type: string;
  accent: string;
  onScanAgain: () => void;
}

interface FoundCardProps extends ResultProps {
  found: ScanCard;
  confirmLabel: string;
  onConfirm: () => void;
}

/**
 * `on` gathers the handlers left after destructuring, here `onScanAgain` and `onConfirm`.
 */
export function FoundCard({ found, code, type, accent, confirmLabel, ...on }: FoundCardProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  // Only the fallback "Jewellery" is translated; a real name is data and stays as it is. Empty
  // code, sub and price lines are left out. The checksum warning depends on the barcode type
  // alone, so it appears even though the register found a piece: a misread can still hit a valid
  // code of another piece.
  return (
    <ResultCard
      accent={accent}
      secondary={{ title: 'Scan another', onPress: on.onScanAgain }}
      primary={{ title: confirmLabel, onPress: on.onConfirm }}
    >
      <HStack gap={12}>
        <SafeImage
          uri={found.thumbnail}
          label=""
          iconName="diamond-outline"
          iconSize={28}
          style={styles.thumbnail}
        />
        <View style={styles.details}>
          <Text variant="subheading" translate={!found.name} numberOfLines={2}>
            {found.name || 'Jewellery'}
          </Text>
          {[found.code, found.sub].map((line, index) =>
            line ? (
              <Text key={index} variant="caption" tone="sub" translate={false}>
                {line}
              </Text>
            ) : null,
          )}
          {found.price ? (
            <Text variant="subheading" tone="primary" translate={false}>
              {found.price}
            </Text>
          ) : null}
        </View>
      </HStack>
      {isItf(type) && (
        <HStack gap={8} align="flex-start" style={styles.warning}>
          <Icon name="warning-outline" size={16} color={theme.warn} />
          <Text variant="caption" tone="warn" translate={false} style={styles.fill}>
            {`Read as ${code} — this barcode type has no checksum. Check the piece above matches the tag before adding.`}
          </Text>
        </HStack>
      )}
    </ResultCard>
  );
}

interface MissCardProps extends ResultProps {
  /**
   * Without a profile the card shows its default message and no resume line.
   */
  profile?: ScanProfile | null;
  /**
   * If absent, the card has no search button.
   */
  onUseCode?: (code: string) => void;
  onType: () => void;
}

/**
 * A non-zero `autoResumeMs` only adds the line about scanning again. No timer runs here, so the
 * resuming itself has to come from the owner of the scan state.
 */
export function MissCard({ code, type, accent, profile, onUseCode, ...on }: MissCardProps) {
  return (
    <ResultCard
      accent={accent}
      secondary={{ title: 'Type code', onPress: on.onType }}
      primary={{ title: 'Scan again', onPress: on.onScanAgain }}
    >
      <Text variant="subheading" role="alert">
        {profile?.missMessage ?? 'No item found'}
      </Text>
      <Text variant="caption" tone="sub" translate={false}>
        {missText(code, type)}
      </Text>
      {profile?.autoResumeMs ? (
        <Text variant="label" tone="primary">
          Scanning again in a moment…
        </Text>
      ) : null}
      {onUseCode && (
        <ActionButton
          variant="outline"
          icon="search"
          title={`Search “${code}”`}
          color={accent}
          onPress={() => onUseCode(code)}
        />
      )}
    </ResultCard>
  );
}

/**
 * Takes no code or type: the lookup gave no answer, so the card shows the error message instead.
 */
interface FailedCardProps {
  message: string;
  accent: string;
  onRetry: () => void;
  onScanAgain: () => void;
}

/**
 * "Retry" is the primary button and "Scan again" the secondary one, while on a miss "Scan again"
 * is primary, since the register has already answered there.
 */
export function FailedCard({ message, accent, onRetry, onScanAgain }: FailedCardProps) {
  return (
    <ResultCard
      accent={accent}
      secondary={{ title: 'Scan again', onPress: onScanAgain }}
      primary={{ title: 'Retry', onPress: onRetry }}
    >
      <Text variant="subheading" role="alert">
        Could not look up the code
      </Text>
      <Text variant="caption" tone="sub">
        {message}
      </Text>
    </ResultCard>
  );
}

/**
 * Spread straight into an `ActionButton`, so the keys must match that component's prop names.
 */
type CardAction = { title: string; onPress: () => void };

interface ResultCardProps {
  accent: string;
  secondary: CardAction;
  primary: CardAction;
  children: ReactNode;
}

/**
 * Only the children scroll. The buttons stand outside the scroll view, so they stay in reach when
 * the card has to shrink in a low window. The secondary action comes first and outlined, the
 * primary one after it; equal flex gives them the same width.
 */
function ResultCard({ accent, secondary, primary, children }: ResultCardProps) {
  const styles = useStyles(makeStyles);
  return (
    <Card style={styles.card}>
      <ScrollView contentContainerStyle={styles.content}>{children}</ScrollView>
      <HStack gap={10} align="stretch">
        <ActionButton {...secondary} variant="outline" color={accent} style={styles.fill} />
        <ActionButton {...primary} color={accent} style={styles.fill} />
      </HStack>
    </Card>
  );
}

/**
 * Shared by `FoundCard` and `ResultCard`. `fill` serves both the buttons and the warning text, so
 * a change to it affects both.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: { flexShrink: 1, gap: t.spacing.md, padding: t.spacing.lg, borderRadius: t.radii.lg },
    content: { gap: t.spacing.sm },
    thumbnail: { width: 76, height: 76, borderRadius: t.radii.md },
    details: { flex: 1, gap: 2 },
    fill: { flex: 1 },
    warning: {
      padding: t.spacing.sm,
      borderRadius: t.radii.sm,
      backgroundColor: t.status.warning.bg,
    },
  });
