import { useState, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { ACC } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { useAccent, useStyles, useTheme } from '@/theme/current';
import { readableOn } from '@/theme/readableOn';
import { Icon, type IconName } from '@/ui/Icon';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { careGuide, ORDERING, PIECE_HELP_ROWS, type HelpRow } from './help';
import { Panel } from './Panel';
import type { PieceDetail } from './usePieceDetail';

/** One of several is open at a time; a second tap closes it. */
function useOneOpen() {
  const [open, setOpen] = useState('');
  return (key: string) => ({
    open: open === key,
    onPress: () => setOpen(open === key ? '' : key),
  });
}

/** How to look after the piece, and how to order it. */
export function AdviceCard({ isRing }: { isRing: boolean }) {
  const styles = useStyles(makeStyles);
  const row = useOneOpen();
  return (
    <Panel style={frame.rows}>
      <AccRow title="Care guide" icon="sparkles-outline" {...row('care')}>
        <Text style={styles.text}>{careGuide(isRing)}</Text>
      </AccRow>
      <AccRow title="Ordering assistance" icon="help-buoy-outline" last {...row('order')}>
        <Text style={styles.text}>{ORDERING}</Text>
      </AccRow>
    </Panel>
  );
}

/** What the house can do for the customer, each with its road to it. */
export function HelpCard({ page }: { page: PieceDetail }) {
  const row = useOneOpen();
  return (
    <Panel style={frame.rows}>
      {PIECE_HELP_ROWS.map((help, index) => (
        <AccRow
          key={help.key}
          title={help.title}
          subtitle={help.subtitle}
          icon={help.icon}
          last={index === PIECE_HELP_ROWS.length - 1}
          {...row(help.key)}
        >
          <Help help={help} page={page} />
        </AccRow>
      ))}
    </Panel>
  );
}

function Help({ help, page }: { help: HelpRow; page: PieceDetail }) {
  const accent = useAccent();
  const styles = useStyles(makeStyles);
  const nav = useNav();
  const { actions, request, piece } = page;
  const [road, label] = help.button;
  const askForQuote = () =>
    actions.on('quotation')
      ? request.send('quotation')
      : nav?.navigate('BizRequests', { type: 'custom_order' });
  const chat = piece && actions.onChat ? () => actions.onChat?.(piece) : null;
  const onPress = road === 'quote' ? askForQuote : chat;
  const isSending = road === 'quote' && request.sending === 'quotation';
  return (
    <View style={frame.help}>
      <Text style={styles.head}>{help.head}</Text>
      {help.points.map(([icon, title, text]) => (
        <View key={title} style={frame.point}>
          <Icon name={icon} size={17} color={accent.gold} style={frame.glyph} />
          <View style={frame.words}>
            <Text style={styles.pointTitle}>{title}</Text>
            <Text style={styles.text}>{text}</Text>
          </View>
        </View>
      ))}
      {onPress ? (
        <Touchable noPressLoading onPress={onPress} style={styles.button}>
          <Text style={styles.buttonText}>{isSending ? 'Sending…' : label}</Text>
        </Touchable>
      ) : null}
    </View>
  );
}

interface AccRowProps {
  title: string;
  subtitle?: string;
  icon: IconName;
  open: boolean;
  onPress: () => void;
  last?: boolean;
  children: ReactNode;
}

function AccRow({ title, subtitle, icon, open, onPress, last, children }: AccRowProps) {
  const accent = useAccent();
  const styles = useStyles(makeStyles);
  const { primary } = useTheme();
  return (
    <View style={last ? null : styles.divided}>
      <Touchable accessibilityState={{ expanded: open }} onPress={onPress} style={frame.row}>
        <View style={subtitle ? styles.tile : null}>
          <Icon name={icon} size={17} color={accent.gold} />
        </View>
        <View style={frame.words}>
          <Text style={styles.title}>{title}</Text>
          {subtitle ? <Text style={styles.subtitle}>{subtitle}</Text> : null}
        </View>
        <Icon name={open ? 'chevron-up' : 'chevron-down'} size={18} color={primary} />
      </Touchable>
      {open ? <View style={frame.open}>{children}</View> : null}
    </View>
  );
}

const frame = StyleSheet.create({
  rows: { paddingVertical: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 52, paddingVertical: 8 },
  words: { flex: 1, minWidth: 0 },
  open: { paddingBottom: 16 },
  help: { gap: 12 },
  point: { flexDirection: 'row', gap: 10 },
  glyph: { marginTop: 1 },
});

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    divided: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: ACC.a(0.2) },
    tile: {
      width: 38,
      height: 38,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 11,
      backgroundColor: ACC.a(t.dark ? 0.18 : 0.08),
    },
    title: { color: t.ink, fontSize: 14.5, lineHeight: 20, fontWeight: '700' },
    subtitle: { color: t.sub, fontSize: 12.5, lineHeight: 18 },
    text: { color: t.sub, fontSize: 13.5, lineHeight: 20 },
    head: { color: t.ink, fontSize: 14.5, lineHeight: 20, fontWeight: '700' },
    pointTitle: { color: t.ink, fontSize: 13.5, lineHeight: 19, fontWeight: '700' },
    button: {
      alignSelf: 'flex-start',
      minHeight: 48,
      justifyContent: 'center',
      paddingHorizontal: 20,
      borderRadius: 24,
      backgroundColor: ACC.gold,
    },
    buttonText: {
      color: readableOn(ACC.gold),
      fontSize: 14,
      lineHeight: 20,
      fontWeight: '700',
    },
  });
