/*
 * Shows the customer's requests in a sheet, each as a card with its status and any reply.
 * `EnquiryList` fetches them with `fetchEnquiries`, which returns either a problem state or the
 * rows, and then picks between spinner, problem card, empty message and cards. The link to formal
 * quotations sits outside the list, so it stays usable while the list loads or fails.
 */
import { StyleSheet } from 'react-native';

import { wl } from '@/net/portal';
import { readEnquiries, stateOf, StateCard, type EnquiryRow } from '@/screens/business';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { useLoad } from '@/ui/data/useLoad';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { FirstRows } from '@/ui/layout/BelowFold';
import { HStack } from '@/ui/layout/HStack';
import { Sheet } from '@/ui/overlays/Sheet';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

interface EnquiriesSheetProps {
  visible: boolean;
  onClose: () => void;
  /** Opens the quotations among the customer's documents. */
  onFormal: () => void;
}

/** The status of the customer's quotation requests and orders. */
export function EnquiriesSheet({ visible, onClose, onFormal }: EnquiriesSheetProps) {
  const styles = useStyles(makeStyles);
  return (
    <Sheet visible={visible} title="My quotation requests" onClose={onClose}>
      {/* Remounts, and so refetches, whenever the sheet opens. */}
      <EnquiryList />
      <Touchable onPress={onFormal} style={styles.formal}>
        <Text variant="body" weight="700" style={styles.formalText}>
          Formal quotations →
        </Text>
      </Touchable>
    </Sheet>
  );
}

/**
 * Resolves to a state and the rows together. A state of kind 'ledger' becomes null, so such a
 * customer gets the rows or the empty message; other kinds are kept and hide the rows.
 */
const fetchEnquiries = async () => {
  const response = await wl<'requests'>('enquiries');
  // A failure is returned as data, so that `StateCard` can explain it.
  const state = stateOf(response);
  // Customers without a linked ledger can send requests too.
  return { state: state?.kind === 'ledger' ? null : state, requests: readEnquiries(response) };
};

function EnquiryList() {
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  // Because a failure arrives as ordinary data, `isFailed` has to tell `useLoad` which results
  // count as failed.
  const { data, loading, reload } = useLoad(fetchEnquiries, [], undefined, {
    isFailed: ({ state }) => state !== null,
  });
  // Covers the first load and a retry after a problem. Reloading rows that are already shown
  // doesn't bring the spinner back.
  if (!data || (loading && data.state)) {
    return <GlowSpinner size="large" color={primary} style={styles.spinner} />;
  }
  if (data.state) return <StateCard state={data.state} onRetry={reload} />;
  // Comes after the state check, so a failed request isn't presented as having no requests.
  if (!data.requests.length) {
    return (
      <Text variant="body" tone="sub" style={styles.empty}>
        {'No requests yet. Select pieces and choose "Request quotation".'}
      </Text>
    );
  }
  return (
    <FirstRows name="My quotation requests" rows={data.requests}>
      {(request, index) => <EnquiryCard key={request.id ?? index} {...request} />}
    </FirstRows>
  );
}

/**
 * Used for 'open' and also for any status missing from the map below.
 */
const BLUE = '#2563eb';
/** Differs from the wording in the business portal's request thread. */
const ENQUIRY_STATUS = new Map([
  ['new', { label: 'Sent', color: '#d97706' }],
  ['open', { label: 'In progress', color: BLUE }],
  ['answered', { label: 'Answered', color: '#16a34a' }],
  ['closed', { label: 'Closed', color: '#64748b' }],
  ['done', { label: 'Closed', color: '#64748b' }],
]);

/**
 * Turns 'in_review' into 'In Review'. Underscores must go first: a regular expression counts them
 * as word characters, so there would be no word boundary before the "r". Capitals already present
 * are left alone.
 */
const humanize = (text: string) =>
  text.replaceAll('_', ' ').replace(/\b[a-z]/g, (letter) => letter.toUpperCase());

/**
 * A status that isn't in the map still gets a pill: 'on_hold' reads "On Hold" in blue. An empty
 * subject falls back to the request's kind, and the date, body and reply are left out when empty.
 * Text that comes from the request is marked as not to be translated, while the fixed wording
 * isn't.
 */
function EnquiryCard({ subject, kind, status, at, body, answer }: EnquiryRow) {
  const { label, color } = ENQUIRY_STATUS.get(status) ?? { label: humanize(status), color: BLUE };
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <View style={styles.card}>
      <HStack gap={10} align="flex-start">
        <Text
          numberOfLines={2}
          accessibilityRole="header"
          aria-level={3}
          variant="subheading"
          translate={false}
          style={styles.title}
        >
          {subject || humanize(kind)}
        </Text>
        <View style={[styles.pill, { backgroundColor: alpha(color, 0.13) }]}>
          <Text variant="caption" weight="700" style={{ color: legible(color, theme.card) }}>
            {label}
          </Text>
        </View>
      </HStack>
      {at ? (
        <Text translate={false} variant="caption" tone="sub" style={styles.at}>
          {at}
        </Text>
      ) : null}
      {body ? (
        <Text translate={false} variant="body" style={styles.body}>
          {body}
        </Text>
      ) : null}
      {answer ? (
        <View style={styles.answer}>
          <Text variant="caption" weight="800" style={styles.answerHead}>
            Our reply
          </Text>
          <Text translate={false} variant="body" style={styles.answerText}>
            {answer}
          </Text>
        </View>
      ) : null}
    </View>
  );
}

/**
 * Tints the reply box at 12% and, passed through `legible`, colours its heading.
 */
const GREEN = '#16a34a';

/**
 * Shared by the sheet, the list and the cards, each of which calls `useStyles` with it.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    spinner: { alignSelf: 'center', marginVertical: 28 },
    empty: { marginVertical: 20, textAlign: 'center' },
    card: {
      marginBottom: 12,
      padding: 14,
      borderWidth: 1,
      borderRadius: 16,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    title: { flex: 1, minWidth: 0 },
    pill: { paddingHorizontal: 10, paddingVertical: 3, borderRadius: 12 },
    at: { marginTop: 2 },
    body: { marginTop: 8 },
    answer: {
      marginTop: 10,
      padding: 12,
      borderRadius: 12,
      backgroundColor: alpha(GREEN, 0.12),
    },
    answerHead: { color: legible(GREEN, t.card) },
    answerText: { marginTop: 3 },
    formal: { minHeight: 48, justifyContent: 'center', alignSelf: 'flex-start' },
    formalText: { color: legible(t.primary, t.surface) },
  });
