/*
 * Shows the end of the customer's statement, newest entry first, with the opening and closing
 * balances beside the title. The CSV button hands over the whole statement, not just the rows on
 * screen. Below it sits the switch for the monthly email, drawn once the preferences are there.
 */
import { StyleSheet } from 'react-native';

import { joined } from '@/lib/text';
import { asNumber } from '@/net/reading';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Switch } from '@/ui/forms/SwitchRow';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import type { BizStatement } from './account';
import { csv } from './statementCsv';
import type { StatementPrefs } from './useStatementPrefs';
import { EmptyLine, Section } from '../kit/blocks';
import { FigureRow } from '../kit/FigureRow';
import { amt } from '../kit/figures';
import { TINT } from '../kit/tints';

/**
 * The caption under the rows spells this number out, so change both together.
 */
const LATEST = 15;
/**
 * Serves as the visible text and as the switch's label, which keeps the two the same.
 */
const MONTHLY = 'Email me my statement every month';

interface LedgerProps {
  statement: BizStatement;
  prefs: StatementPrefs;
  symbol: string;
}

/**
 * An entry with a debit shows that amount in the primary colour; one whose debit reads as zero
 * shows its credit with a minus sign in green. A credit of 250 thus appears as −250.
 */
export function Ledger({ statement, prefs: { prefs, togglePref }, symbol }: LedgerProps) {
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  // The balances are numbers already, but the amounts in `rows` are still text, so a debit must go
  // through `asNumber` before it is tested: the text "0" would count as true.
  const { opening, closing, rows } = statement;
  // `slice` makes a copy, so `reverse` leaves the statement in its own order for the CSV. Of 40
  // rows, the 40th comes first and the 26th last; a shorter ledger is shown whole.
  const latest = rows.slice(-LATEST).reverse();
  return (
    <Section
      title="Ledger"
      index={3}
      right={
        <Text variant="caption" tone="sub" style={styles.balances}>
          {`Opening ${amt(opening, symbol)} · Closing ${amt(closing, symbol)}`}
        </Text>
      }
    >
      {latest.map(({ date, type, particulars, debit, credit, balance }, index) => (
        <FigureRow
          key={index}
          title={particulars || type}
          sub={joined(date, type)}
          value={asNumber(debit) ? amt(debit, symbol) : `−${amt(credit, symbol)}`}
          tint={asNumber(debit) ? primary : TINT.green}
          note={`Bal ${amt(balance, symbol)}`}
        />
      ))}
      {latest.length ? null : <EmptyLine text="No ledger entries in this period." />}
      <HStack gap={12} style={styles.footer}>
        <Text variant="caption" tone="sub" style={styles.fill}>
          Latest 15 entries shown · the CSV has the whole period.
        </Text>
        <ActionButton
          title="CSV"
          icon="download-outline"
          variant="outline"
          accessibilityLabel="Download ledger CSV"
          onPress={() => csv(statement)}
        />
      </HStack>
      {prefs ? (
        <HStack gap={12} style={[styles.footer, styles.monthly]}>
          <View style={styles.fill}>
            <Text variant="label">{MONTHLY}</Text>
            {prefs.statement_email ? (
              <Text variant="caption" tone="sub" translate={false}>
                {prefs.statement_email}
              </Text>
            ) : null}
          </View>
          <Switch label={MONTHLY} value={prefs.monthly_statement} onChange={togglePref} />
        </HStack>
      ) : null}
    </Section>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    fill: { flex: 1, minWidth: 0 },
    balances: { maxWidth: 210, textAlign: 'right' },
    footer: { paddingTop: 12, borderTopWidth: t.borderWidth, borderTopColor: t.divider },
    monthly: { marginTop: 12 },
  });
