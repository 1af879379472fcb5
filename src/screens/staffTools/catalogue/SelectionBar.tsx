/*
 * Draws the bar for the current selection: how many pieces are selected, a way to clear them, and
 * three buttons that build a catalogue. It holds no state; each build button calls the same
 * callback with a different delivery mode, and the parent reports progress through the busy flag.
 * Whatever the parent passes as children sits between Clear and the buttons.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { HStack } from '@/ui/layout/HStack';
import { useBottomInset } from '@/ui/layout/insets';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { DeliveryMode } from './publisher';

interface SelectionBarProps {
  count: number;
  isBusy: boolean;
  onClear: () => void;
  /**
   * Save passes 'download', Print passes 'print' and Send passes 'send'.
   */
  onBuild: (mode: DeliveryMode) => void;
  /** Above the buttons. */
  children: ReactNode;
}

export function SelectionBar(props: SelectionBarProps) {
  const { count, isBusy, onClear, onBuild, children } = props;
  const styles = useStyles(makeStyles);
  // Added inline because it depends on the device's inset and not on the theme: an inset of 34
  // gives 46.
  const paddingBottom = useBottomInset() + 12;
  // Shared by the three build buttons, so one running build disables them all. Clear doesn't take
  // these props and stays pressable.
  const button = { disabled: isBusy, style: styles.button };
  return (
    <View style={[styles.bar, { paddingBottom }]}>
      <Text variant="subheading">{`${count} selected`}</Text>
      <Touchable onPress={onClear} style={styles.clear}>
        <Text variant="label" tone="danger" weight="700">
          Clear
        </Text>
      </Touchable>
      {children}
      <HStack gap={8}>
        <ActionButton
          {...button}
          title="Save"
          icon="download-outline"
          variant="outline"
          onPress={() => onBuild('download')}
        />
        <ActionButton
          {...button}
          title="Print"
          icon="print-outline"
          variant="outline"
          onPress={() => onBuild('print')}
        />
        <ActionButton
          {...button}
          title={isBusy ? undefined : 'Send'}
          accessibilityLabel="Send"
          icon="share-social-outline"
          loading={isBusy}
          onPress={() => onBuild('send')}
        />
      </HStack>
    </View>
  );
}

/**
 * With flex 1 the three buttons share the width equally. Send therefore keeps its place when its
 * title gives way to the loading state, and its accessibilityLabel keeps its name for screen
 * readers.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    bar: {
      paddingTop: 10,
      paddingHorizontal: SCREEN_MARGIN,
      borderTopWidth: t.borderWidth,
      borderTopColor: t.line,
      backgroundColor: t.surface,
    },
    clear: { alignSelf: 'flex-start', minWidth: 48, minHeight: 40, justifyContent: 'center' },
    button: { flex: 1, gap: 5, paddingHorizontal: 8 },
  });
