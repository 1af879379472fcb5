/*
 * Turns a list of short texts into pairs of icon and label, which wrap onto further lines when the
 * row is full.
 */
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useTheme } from '@/theme/current';

import { HStack } from './HStack';
import { Icon } from '../Icon';
import { Text } from '../Text';

/** A centred row of the firm's short guarantees. */
export function TrustBadges({ items, theme }: { items?: string[] | null; theme?: AppTheme }) {
  // Read even when `theme` replaces it, since a hook cannot be conditional.
  const appTheme = useTheme();
  const { primary, sub } = theme ?? appTheme;
  // A missing, null or empty list draws nothing. Each text is also its key below, so the texts
  // must differ.
  if (!items?.length) return null;
  return (
    <HStack wrap gap={8} justify="center">
      {items.map((item) => (
        <HStack key={item} gap={4}>
          <Icon set="material" name="shield-check-outline" size={15} color={primary} />
          <Text style={[styles.text, { color: sub }]}>{item}</Text>
        </HStack>
      ))}
    </HStack>
  );
}

const styles = StyleSheet.create({
  text: { fontSize: 11, lineHeight: 16 },
});
