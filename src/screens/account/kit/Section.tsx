import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { TextLink } from '@/ui/buttons/TextLink';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

interface SectionProps {
  title: string;
  /** A link beside the caption. */
  action?: { title: string; onPress: () => unknown };
  children: ReactNode;
}

/** A small caption above its content. */
export function Section({ title, action, children }: SectionProps) {
  return (
    <View style={styles.section}>
      <HStack justify="space-between" style={action && styles.withAction}>
        <Text
          variant="overline"
          tone="sub"
          accessibilityRole="header"
          aria-level={2}
          style={styles.title}
        >
          {title}
        </Text>
        {action ? <TextLink {...action} /> : null}
      </HStack>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 8 },
  title: { flexShrink: 1 },
  // The link's touch target must not push the caption away from its content.
  withAction: { marginVertical: -8 },
});
