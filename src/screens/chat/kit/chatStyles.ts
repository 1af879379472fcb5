import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { clip } from '@/ui/clip';

/** What the support chat and the assistant have in common. */
export const chatStyles = (t: AppTheme) =>
  StyleSheet.create({
    fill: { flex: 1 },
    shrink: { flexShrink: 1 },
    italic: { fontStyle: 'italic' },
    list: { paddingVertical: 8 },
    row: { paddingHorizontal: 16, paddingVertical: 4 },
    bubble: { gap: 4, paddingHorizontal: 12, paddingVertical: 8, borderRadius: 16 },
    mine: { alignSelf: 'flex-end', borderBottomRightRadius: 4, backgroundColor: t.primary },
    theirs: {
      alignSelf: 'flex-start',
      borderWidth: t.borderWidth,
      borderColor: alpha(t.primary, 0.25),
      borderBottomLeftRadius: 4,
      backgroundColor: t.card,
    },
    time: { alignSelf: 'flex-end', fontSize: 10.5, lineHeight: 14 },
    bottomBlock: {
      ...clip,
      borderTopWidth: t.borderWidth,
      borderTopColor: alpha(t.line, 0.6),
      backgroundColor: t.surface,
    },
    composer: { gap: 4, paddingHorizontal: 8, paddingVertical: 6 },
  });
