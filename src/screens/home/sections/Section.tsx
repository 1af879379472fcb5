/*
 * Lays out one titled block of the home screen: a header row held to the screen's side margin,
 * then the children below it. The children get no side padding here, so a rail can run to the
 * edges, while a grid has to bring its own margin.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { HStack } from '@/ui/layout/HStack';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { HOUSE } from './house';

interface SectionProps {
  title: string;
  /** A link beside the title, such as "View all". */
  action?: string;
  /**
   * Used only when `action` has text; without it no link is drawn and the title takes the whole
   * row.
   */
  onAction?: () => void;
  /** False for a title that is a name, such as a hashtag. */
  translate?: boolean;
  children: ReactNode;
}

export function Section({ title, action, onAction, translate, children }: SectionProps) {
  return (
    <View style={styles.section}>
      <HStack style={styles.header}>
        <Text
          variant="heading"
          accessibilityRole="header"
          aria-level={2}
          translate={translate}
          style={styles.title}
        >
          {title}
        </Text>
        {action ? (
          <Touchable onPress={onAction} style={styles.action}>
            <Text variant="label" weight="700" style={styles.link}>
              {action}
            </Text>
          </Touchable>
        ) : null}
      </HStack>
      {children}
    </View>
  );
}

/**
 * Header and link share a minimum height of 48, so the header is no shorter in a section without a
 * link.
 */
const styles = StyleSheet.create({
  section: { marginTop: 14 },
  header: { minHeight: 48, paddingHorizontal: SCREEN_MARGIN },
  title: { flex: 1 },
  action: { justifyContent: 'center', minHeight: 48, paddingLeft: 12 },
  link: { color: HOUSE.accent },
});
