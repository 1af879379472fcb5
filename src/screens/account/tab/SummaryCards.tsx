/*
 * Draws the customer's figures on the account tab: three small cards for name, ledger and balance,
 * a card of dues below them, and a separate card with contact details. Amounts arrive from
 * summaryOf as finished text, so they are only placed here, or replaced or left out when null. The
 * name comes from greetingName, which the tab's greeting uses too, so both show the same fallback.
 */
import { StyleSheet } from 'react-native';

import type { SessionUser } from '@/context/session/types';
import { firstText } from '@/net/reading';
import { useStyles, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { Icon, type IconName } from '@/ui/Icon';
import { Card, SectionTitle } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { AccountSummary } from './summary';
import { accountStyles } from '../kit/styles';
import { nameOf } from '../kit/user';

const RED = '#db5461';
const GREEN = '#0f9d6e';

/**
 * The || also covers an empty name, so a user without one is greeted in the same way as no user.
 */
export const greetingName = (user: SessionUser | null) => nameOf(user) || 'Guest User';

/**
 * Placeholders such as 'Guest User' are translated, while real names are shown as they are; that
 * is why translate is true only when the value is empty. The dues appear if at least one amount
 * has text, and a formatted zero counts as text too.
 */
export function SummaryCards({
  user,
  summary,
}: {
  user: SessionUser | null;
  summary: AccountSummary;
}) {
  const ledger = firstText(user, 'ledger_name', 'ledger_account', 'ledger', 'party_name');
  return (
    <>
      <HStack gap={8} align="stretch">
        <StatCard
          icon="person-outline"
          label="Account Name"
          value={greetingName(user)}
          translate={!nameOf(user)}
        />
        <StatCard
          icon="book-outline"
          label="Ledger Account"
          value={ledger || 'Not Assigned'}
          translate={!ledger}
        />
        <StatCard gold icon="cash-outline" label="Balance (DR)" value={summary.balance ?? '—'} />
      </HStack>
      {summary.overdue || summary.notDue ? <Dues {...summary} /> : null}
    </>
  );
}

interface StatCardProps {
  icon: IconName;
  label: string;
  value: string;
  /**
   * For an amount: the accent style, no wrapLarge, and no 0.75 limit on how far the text may
   * shrink.
   */
  gold?: boolean;
  translate?: boolean;
}

function StatCard({ icon, label, value, gold, translate = false }: StatCardProps) {
  const { primary } = useTheme();
  const shared = useStyles(accountStyles);
  return (
    <Card style={styles.stat}>
      <Icon name={icon} size={20} color={primary} />
      <Text
        variant="label"
        weight="800"
        translate={translate}
        numberOfLines={1}
        wrapLarge={!gold}
        adjustsFontSizeToFit
        minimumFontScale={gold ? undefined : 0.75}
        style={[styles.statValue, gold && shared.accent]}
      >
        {value}
      </Text>
      <Text variant="overline" tone="sub" style={styles.statLabel}>
        {label}
      </Text>
    </Card>
  );
}

/**
 * SummaryCards renders this only when at least one amount is there. The divider needs both, so a
 * single amount has no stray line beside it.
 */
function Dues({ overdue, notDue, isOverdue }: AccountSummary) {
  const nav = useNav();
  const { card, divider, faint } = useTheme();
  const shared = useStyles(accountStyles);
  // Gives null for a missing amount, which leaves the row to the other cell. RED and GREEN are
  // fixed while the card's colour comes from the theme, so legible gets both.
  const cell = (label: string, amount: string | null, colour: string) =>
    amount ? (
      <View style={shared.fill}>
        <Text variant="caption" tone="sub">
          {label}
        </Text>
        <Text
          variant="subheading"
          translate={false}
          numberOfLines={1}
          adjustsFontSizeToFit
          style={{ color: legible(colour, card) }}
        >
          {amount}
        </Text>
      </View>
    ) : null;
  // The whole card is one touch target. An overdue amount of 0 still has its cell, but in green,
  // since isOverdue needs more than zero.
  return (
    <Touchable onPress={() => nav?.navigate('MyOutstanding')}>
      <Card style={shared.row}>
        {cell('Overdue', overdue, isOverdue ? RED : GREEN)}
        {overdue && notDue ? <View style={[styles.divider, { backgroundColor: divider }]} /> : null}
        {cell('Not due', notDue, GREEN)}
        <Icon name="chevron-forward" size={17} color={faint} />
      </Card>
    </Touchable>
  );
}

/**
 * Unlike the dues, a missing value keeps its row here: without a phone number the row shows a
 * dash. The first row gets no divider, as only the title is above it.
 */
export function AccountInformation({ user }: { user: SessionUser | null }) {
  const { primary } = useTheme();
  const shared = useStyles(accountStyles);
  // The const assertion keeps the icon names as literals, which Icon needs; a plain array would
  // widen them to string.
  const rows = [
    ['person-outline', 'Name', greetingName(user)],
    ['mail-outline', 'Email', user?.email],
    ['call-outline', 'Phone', user?.phone],
  ] as const;
  return (
    <Card style={styles.information}>
      <SectionTitle icon="shield-checkmark-outline" title="Account Information" />
      {rows.map(([icon, label, value], index) => (
        <View key={label} style={[shared.row, index > 0 && shared.divider]}>
          <Icon name={icon} size={18} color={primary} />
          <Text variant="small" tone="sub">
            {label}
          </Text>
          <Text variant="label" translate={false} numberOfLines={1} style={styles.value}>
            {value || '—'}
          </Text>
        </View>
      ))}
    </Card>
  );
}

/**
 * With flex 1 and minWidth 0 the three cards stay equally wide, so a long name has to shrink or be
 * cut inside its own card and can't squeeze the others.
 */
const styles = StyleSheet.create({
  stat: { flex: 1, minWidth: 0, alignItems: 'center', gap: 5, paddingHorizontal: 4 },
  statValue: { textAlign: 'center' },
  statLabel: { fontSize: 9.5, letterSpacing: 0.2, textAlign: 'center' },
  divider: { width: 1, alignSelf: 'stretch' },
  information: { paddingBottom: 2 },
  value: { flex: 1, textAlign: 'right' },
});
