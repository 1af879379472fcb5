import { ScrollView, StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useAccent, useStyles } from '@/theme/current';
import { groupNumber } from '@/theme/money';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { Gradient } from '@/ui/Gradient';
import { ON_DRAG } from '@/ui/keyboard';
import { KeyboardAvoidingView } from '@/ui/KeyboardAvoidingView';
import { HStack } from '@/ui/layout/HStack';
import { useSafePadding } from '@/ui/layout/insets';
import { Modal } from '@/ui/overlays/Modal';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { FilterSections, type FilterSectionsProps } from './FilterSections';
import { SHOP_FONT } from '../shopTheme';

interface FilterModalProps extends FilterSectionsProps {
  visible: boolean;
  onClose: () => void;
}

/** The shop's filter drawer. Each change applies at once. */
export function FilterModal({ visible, onClose, ...sections }: FilterModalProps) {
  const styles = useStyles(makeStyles);
  const { lite, gold, deep } = useAccent();
  const insets = useSafePadding();
  const { count, loading, error, clearAll } = sections.shop;
  return (
    <Modal
      transparent
      animationType="slide"
      visible={visible}
      label="Filters"
      onRequestClose={onClose}
    >
      <KeyboardAvoidingView behavior="padding" style={styles.backdrop}>
        <View style={[styles.drawer, { ...insets, paddingRight: 0 }]}>
          <HStack style={styles.head}>
            <Text accessibilityRole="header" style={styles.title}>
              Filters
            </Text>
            <IconButton icon="close" label="Close" onPress={onClose} />
          </HStack>
          <ScrollView
            keyboardDismissMode={ON_DRAG}
            keyboardShouldPersistTaps="handled"
            contentContainerStyle={styles.body}
          >
            <FilterSections {...sections} />
          </ScrollView>
          <HStack gap={10} align="stretch" style={styles.foot}>
            <ActionButton title="Clear All" variant="outline" onPress={clearAll} />
            <Touchable activeOpacity={0.85} onPress={onClose} style={styles.view}>
              <Gradient
                colors={[lite, gold, deep]}
                // Keeps the lightest shade in the corner, away from the label.
                locations={[0, 0.18, 1]}
                start={{ x: 0, y: 0 }}
                end={{ x: 1, y: 1 }}
                style={styles.gradient}
              >
                <Text variant="subheading" tone="onPrimary" style={styles.viewLabel}>
                  {loading
                    ? 'Loading…'
                    : error || count === null
                      ? 'View Items'
                      : `View ${groupNumber(count)} Item${count === 1 ? '' : 's'}`}
                </Text>
              </Gradient>
            </Touchable>
          </HStack>
        </View>
      </KeyboardAvoidingView>
    </Modal>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    backdrop: { flex: 1, backgroundColor: 'rgba(0,0,0,0.35)' },
    drawer: { flex: 1, width: '86%', maxWidth: 360, backgroundColor: t.surface },
    head: {
      paddingVertical: 6,
      paddingLeft: 16,
      paddingRight: 2,
      borderBottomWidth: t.borderWidth,
      borderBottomColor: t.line,
    },
    title: { flex: 1, fontFamily: SHOP_FONT, color: t.ink, fontSize: 22, lineHeight: 30 },
    body: { paddingHorizontal: 16, paddingBottom: 16 },
    foot: {
      paddingHorizontal: 16,
      paddingVertical: 12,
      borderTopWidth: t.borderWidth,
      borderTopColor: t.line,
    },
    view: { flex: 1 },
    viewLabel: { paddingVertical: 6, textAlign: 'center' },
    gradient: {
      flexGrow: 1,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: 8,
      borderRadius: 14,
    },
  });
