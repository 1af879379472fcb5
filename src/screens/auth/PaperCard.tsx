/*
 * Draws a card that rises into view, with a gold ornament on top, an optional heading block and
 * then the caller's children. The current theme is first turned into a light card theme, and that
 * one derived theme feeds the card, the ornament and the styles, so their colours agree.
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

interface PaperCardProps {
  /**
   * Still required when `headed` is false, although neither it nor `subtitle` is rendered then.
   */
  title: string;
  subtitle: ReactNode;
  /** False for a card without its title and subtitle. */
  headed?: boolean;
  children: ReactNode;
}

/** A sheet of white paper to fill in, in light and dark alike. */
export function PaperCard({ title, subtitle, headed = true, children }: PaperCardProps) {
  const sheet = lightCardTheme(useTheme());
  // Built from `sheet`, not from the current theme, whose text colours could be meant for a dark
  // background.
  const styles = stylesFor(sheet, makeStyles);
  return (
    <Reveal rise={20} duration={650}>
      <Card theme={sheet} style={styles.card}>
        <Ornament color={sheet.gold} line={22} />
        {headed && (
          <View>
            <Text role="heading" style={styles.title}>
              {title}
            </Text>
            <Text style={styles.subtitle}>{subtitle}</Text>
          </View>
        )}
        {children}
      </Card>
    </Reveal>
  );
}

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
    subtitle: { marginTop: 4, color: t.sub, fontSize: 14, lineHeight: 21, textAlign: 'center' },
  });
