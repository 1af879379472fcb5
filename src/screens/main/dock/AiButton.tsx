/*
 * Draws an icon tile with a label beneath it as one touch target. Unlike the tabs beside it, it
 * has no selected look; the press handler and the label's scale come from the caller.
 */
import { StyleSheet } from 'react-native';

import { dockAiLabel } from '@/config/assistantName';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { DockLabel } from './DockLabel';
import type { LabelFit } from './useLabelFit';

/** The dock's centre button, which opens the assistant. */
export function AiButton({ onPress, fit }: { onPress: () => void; fit: LabelFit }) {
  // The icons lie on the accent and so take `onPrimary`, while the label lies below the tile and
  // takes the muted colour of an unselected tab.
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <Touchable onPress={onPress} style={styles.button}>
      <View style={styles.tile}>
        <Icon name="sparkles-outline" size={20} color={theme.onPrimary} />
        <Icon name="sparkles" size={7} color={theme.onPrimary} style={styles.spark} />
      </View>
      <DockLabel bold translate={false} text={dockAiLabel()} color={theme.sub} fit={fit} />
    </Touchable>
  );
}

/**
 * `flex-end` puts the label at the bottom, as in `NavItem`, so the labels line up although this
 * tile is taller than a tab's icon. The small spark is positioned absolutely, which keeps the
 * larger icon centred.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    button: { flex: 1, alignItems: 'center', justifyContent: 'flex-end' },
    tile: {
      width: 44,
      height: 44,
      alignItems: 'center',
      justifyContent: 'center',
      marginBottom: 2,
      borderWidth: 1.5,
      borderRadius: 12,
      borderColor: t.line,
      backgroundColor: t.primary,
    },
    spark: { position: 'absolute', top: 6, right: 6 },
  });
