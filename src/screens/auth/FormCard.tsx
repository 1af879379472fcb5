/*
 * Frames a form in a card that rises into view, with an ornament on top, then an optional heading,
 * then the form's own content. A light theme is derived from the current one and given to both the
 * card and the text styles, so the two stay matched.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { stylesFor, useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { serifFont } from '@/theme/typography';
import { Card } from '@/ui/layout/Card';
import { Ornament } from '@/ui/layout/Ornament';
import { Reveal } from '@/ui/motion/Reveal';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

interface FormCardProps {
  title: string;
  subtitle: ReactNode;
  /**
   * False drops the title and the subtitle together; the ornament stays.
   */
  showHeading?: boolean;
  children: ReactNode;
}

/** A form card that is white in both light and dark themes. */
export function FormCard({ title, subtitle, showHeading = true, children }: FormCardProps) {
  const cardTheme = lightCardTheme(useTheme());
  // Built from cardTheme because the ink of a dark theme would be hard to read on the white card.
  const styles = stylesFor(cardTheme, makeStyles);
  return (
    <Reveal rise={20} duration={650}>
      <Card theme={cardTheme} style={styles.card}>
        <Ornament color={cardTheme.primary} line={22} />
        {showHeading && (
          <View>
            <Text role="heading" style={styles.title}>
              {title}
            </Text>
            <Text variant="body" style={styles.subtitle}>
              {subtitle}
            </Text>
          </View>
        )}
        {children}
      </Card>
    </Reveal>
  );
}

/**
 * In the title, serifFont is spread first so that the colour, size and line height after it win.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: {
      gap: 16,
      paddingHorizontal: 20,
      paddingTop: 22,
      paddingBottom: 12,
      borderRadius: 24,
      boxShadow: '0 12px 40px rgba(0,0,0,0.08)',
    },
    title: { ...serifFont(t), color: t.ink, fontSize: 26, lineHeight: 34, textAlign: 'center' },
    subtitle: { marginTop: 4, color: t.sub, textAlign: 'center' },
  });
