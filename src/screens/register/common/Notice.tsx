/*
 * Draws a coloured box with an icon, an optional title, a text and any further content, and has
 * the message read out unless told not to. The status picks everything that varies in colour: the
 * background is mixed from a fixed tint and the theme's surface, while text, icon and border share
 * the theme's own status colour.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { alpha, mix } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { Announcement } from '@/ui/a11y/announce';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

/**
 * Its keys are also the allowed statuses, so a new one needs an entry in theme.status as well.
 */
const TINTS = { success: '#22c55e', warning: '#facc15', error: '#ef4444' };

interface NoticeProps {
  status: keyof typeof TINTS;
  icon: IconName;
  title?: string;
  text: string;
  /** Not announced to screen readers, because the previous screen already did. */
  silent?: boolean;
  /**
   * Shown below the text, but not part of what is announced.
   */
  children?: ReactNode;
}

/** A tinted box for the outcome of a request to the register. */
export function Notice({ status, icon, title, text, silent, children }: NoticeProps) {
  const theme = useTheme();
  const color = theme.status[status].text;
  const bg = mix(TINTS[status], theme.surface, 0.88);
  // Only an error takes the role of an alert; success and warning are a status. Without a title
  // the text moves up from the caption to the small variant, and the announcement drops the ". "
  // between the two.
  return (
    <HStack
      role={status === 'error' ? 'alert' : 'status'}
      gap={10}
      align="flex-start"
      style={[styles.box, { backgroundColor: bg, borderColor: alpha(color, 0.3) }]}
    >
      <Icon name={icon} size={18} color={color} />
      <View style={styles.content}>
        {title ? (
          <Text variant="label" weight="700" style={{ color }}>
            {title}
          </Text>
        ) : null}
        <Text variant={title ? 'caption' : 'small'} style={{ color }}>
          {text}
        </Text>
        {children}
      </View>
      {silent ? null : (
        <Announcement>
          <Text>{title}</Text>
          {title ? '. ' : ''}
          <Text>{text}</Text>
        </Announcement>
      )}
    </HStack>
  );
}

const styles = StyleSheet.create({
  box: { padding: 12, borderRadius: 12, borderWidth: 1 },
  content: { flex: 1, gap: 3 },
});
