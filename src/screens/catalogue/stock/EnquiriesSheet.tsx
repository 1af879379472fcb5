import { StyleSheet } from 'react-native';

import { wl } from '@/net/portal';
import { stateOf, StateCard } from '@/screens/business';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { useLoad } from '@/ui/data/useLoad';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { Sheet } from '@/ui/overlays/Sheet';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { readRequests, type Request } from './requests';

interface EnquiriesSheetProps {
  visible: boolean;
  onClose: () => void;
  /** Opens the quotations among the customer's documents. */
  onFormal: () => void;
}

/** What became of the quotations and orders that the customer asked for. */
export function EnquiriesSheet({ visible, onClose, onFormal }: EnquiriesSheetProps) {
  const styles = useStyles(makeStyles);
  return (
    <Sheet visible={visible} title="My quotation requests" onClose={onClose}>
      {/* Asks anew whenever the sheet opens. */}
      <Requests />
      <Touchable onPress={onFormal} style={styles.formal}>
        <Text style={styles.formalText}>Formal quotations →</Text>
      </Touchable>
    </Sheet>
  );
}

const ask = async () => {
  const answer = await wl<'requests'>('enquiries');
  // A failed answer is content here, too: the card says what went wrong.
  return { state: stateOf(answer), requests: readRequests(answer) };
};

function Requests() {
  const { gold } = useTheme();
  const styles = useStyles(makeStyles);
  const { data, loading, reload } = useLoad(ask, []);
  if (!data || (loading && data.state)) {
    return <GlowSpinner size="large" color={gold} style={styles.spinner} />;
  }
  if (data.state) return <StateCard state={data.state} onRetry={reload} />;
  if (!data.requests.length) {
    return (
      <Text style={styles.empty}>
        {'No requests yet. Select pieces and choose "Request quotation".'}
      </Text>
    );
  }
  return data.requests.map((request, at) => <RequestCard key={request.id ?? at} {...request} />);
}

function RequestCard({ title, status, at, body, answer }: Request) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Text numberOfLines={2} accessibilityRole="header" aria-level={3} style={styles.title}>
          {title}
        </Text>
        <View style={[styles.pill, { backgroundColor: alpha(status.color, 0.13) }]}>
          <Text style={[styles.status, { color: legible(status.color, theme.card) }]}>
            {status.label}
          </Text>
        </View>
      </View>
      {at ? (
        <Text translate={false} style={styles.at}>
          {at}
        </Text>
      ) : null}
      {body ? (
        <Text translate={false} style={styles.body}>
          {body}
        </Text>
      ) : null}
      {answer ? (
        <View style={styles.answer}>
          <Text style={styles.answerHead}>Our reply</Text>
          <Text translate={false} style={styles.answerText}>
            {answer}
          </Text>
        </View>
      ) : null}
    </View>
  );
}

const GREEN = '#16a34a';

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    spinner: { alignSelf: 'center', marginVertical: 28 },
    empty: { marginVertical: 20, color: t.sub, fontSize: 14, lineHeight: 21, textAlign: 'center' },
    card: {
      marginBottom: 12,
      padding: 14,
      borderWidth: 1,
      borderRadius: 16,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    head: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
    title: { flex: 1, minWidth: 0, color: t.ink, fontSize: 15, lineHeight: 21, fontWeight: '700' },
    pill: { paddingHorizontal: 10, paddingVertical: 3, borderRadius: 12 },
    status: { fontSize: 12, lineHeight: 17, fontWeight: '700' },
    at: { marginTop: 2, color: t.sub, fontSize: 12, lineHeight: 17 },
    body: { marginTop: 8, color: t.ink, fontSize: 13.5, lineHeight: 20 },
    answer: {
      marginTop: 10,
      padding: 12,
      borderRadius: 12,
      backgroundColor: alpha(GREEN, 0.12),
    },
    answerHead: {
      color: legible(GREEN, t.card),
      fontSize: 12,
      lineHeight: 17,
      fontWeight: '800',
    },
    answerText: { marginTop: 3, color: t.ink, fontSize: 13.5, lineHeight: 20 },
    formal: { minHeight: 48, justifyContent: 'center', alignSelf: 'flex-start' },
    formalText: {
      color: legible(t.gold, t.surface),
      fontSize: 14,
      lineHeight: 20,
      fontWeight: '700',
    },
  });
