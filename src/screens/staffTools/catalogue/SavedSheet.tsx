/*
 * Lists saved catalogues in a sheet, with print, send and delete buttons on each row. The
 * component keeps no state of its own: the records, the busy flag and the visibility come in as
 * props, and a press hands the whole record back through a callback. While the parent is busy, a
 * spinner shows in the sheet's action slot and the row buttons are disabled. An empty list leaves
 * the rows out and shows a short notice instead.
 */
import { StyleSheet } from 'react-native';

import { dateText } from '@/lib/dates';
import { counted, joined } from '@/lib/text';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { HStack } from '@/ui/layout/HStack';
import { Sheet } from '@/ui/overlays/Sheet';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import type { DeliveryMode } from './publisher';
import type { SavedCatalogue } from './savedCatalogues';

interface SavedSheetProps {
  visible: boolean;
  onClose: () => void;
  saved: readonly SavedCatalogue[];
  isBusy: boolean;
  /**
   * The sheet passes only 'print' and 'send'; it has no button for 'download'.
   */
  onOpen: (record: SavedCatalogue, mode: DeliveryMode) => void;
  /**
   * The result is ignored, so an async handler fits here but has to deal with its own failures.
   */
  onDelete: (record: SavedCatalogue) => unknown;
}

/**
 * A catalogue without certificates passes false to joined, and one without a formula passes ''.
 */
const summaryOf = ({ count, savedAt, withCerts, formula }: SavedCatalogue) =>
  joined(counted(count, 'piece'), dateText(savedAt, 'dd MMM yyyy'), withCerts && 'certs', formula);

export function SavedSheet({ visible, onClose, saved, isBusy, onOpen, onDelete }: SavedSheetProps) {
  const { primary, danger } = useTheme();
  const styles = useStyles(makeStyles);
  // Spread first in each button, so that a later prop wins: Delete replaces the primary colour
  // with danger.
  const button = { size: 44, iconSize: 20, color: primary, disabled: isBusy };
  return (
    <Sheet
      visible={visible}
      onClose={onClose}
      title="Saved catalogues"
      action={isBusy && <GlowSpinner color={primary} />}
    >
      <View>
        {saved.map((record, index) => (
          <HStack key={record.id} style={[styles.row, index > 0 && styles.divided]}>
            <View style={styles.texts}>
              <Text variant="body" weight="700" numberOfLines={1} translate={false}>
                {record.title}
              </Text>
              <Text variant="caption" tone="sub" translate={false}>
                {summaryOf(record)}
              </Text>
            </View>
            <IconButton
              {...button}
              icon="print-outline"
              label="Print"
              onPress={() => onOpen(record, 'print')}
            />
            <IconButton
              {...button}
              icon="share-social-outline"
              label="Send"
              onPress={() => onOpen(record, 'send')}
            />
            <IconButton
              {...button}
              icon="trash-outline"
              label="Delete"
              color={danger}
              onPress={() => onDelete(record)}
            />
          </HStack>
        ))}
      </View>
      {!saved.length && <FeedbackState icon="folder-open-outline" title="Nothing saved yet." />}
    </Sheet>
  );
}

/**
 * The dividing line belongs to the lower row and starts at index 1, so three records get two
 * lines. On the web, minWidth 0 lets a long title shrink and be cut instead of pushing the buttons
 * out.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    row: { paddingVertical: 10 },
    divided: { borderTopWidth: t.borderWidth, borderTopColor: t.line },
    texts: { flex: 1, minWidth: 0, gap: 2, paddingRight: 4 },
  });
