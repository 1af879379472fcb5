/*
 * Shows what is owed from several sides: the total, key figures, the split by age and a row for
 * each open bill. The figures arrive already worked out by `readAccount` and `yearTotals`, so this
 * code only decides what to show and in which colour. Optional parts drop out when their value is
 * missing, and pressing the payment row hands control back to the screen through `onPay`.
 */
import { StyleSheet } from 'react-native';

import { joined } from '@/lib/text';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { Account, BizOutstanding, YearTotals } from './account';
import { Block, Hero, KpiRow, Section } from '../kit/blocks';
import { TintedText } from '../kit/controls';
import { FigureRow } from '../kit/FigureRow';
import { amt, dmy } from '../kit/figures';
import { IconDisc } from '../kit/IconDisc';
import { TINT } from '../kit/tints';

interface OutstandingProps {
  account: Account;
  /**
   * Missing until the year's purchases are loaded, and then the yearly figures are left out. Its
   * `charges` are shown only above zero.
   */
  year?: YearTotals | null;
  symbol: string;
  /** Called by "Send payment proof", which is hidden without it. */
  onPay?: () => void;
}

/** What the customer owes: in total, by age and bill by bill. */
export function Outstanding({ account, year, symbol, onPay }: OutstandingProps) {
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  // A null `netOwed` means the statement is absent or ends in the past, and hides that figure; a
  // real 0 is still shown. With open bills of 900 and a closing balance of 650, the credit is 250.
  // The limit of 0.5 keeps rounding differences from appearing as credit.
  const { netOwed, unadjustedCredit } = account;
  // `ages` is null when the server sent no age buckets, which removes the whole ageing section,
  // whereas an empty `bills` removes just the list.
  const { total, overdue, bills, ages } = account.outstanding;
  // Binds the symbol, so the amounts in this component share one currency.
  const money = (value: number) => amt(value, symbol);
  return (
    <>
      <Hero
        icon="wallet-outline"
        label="Open bills"
        value={money(total)}
        tint={total > 0 ? primary : TINT.green}
        note={overdue > 0 ? `${money(overdue)} is past its due date` : 'Nothing past due'}
      />
      <Block>
        <KpiRow
          items={[
            { label: 'Open bills', value: String(bills.length), tint: TINT.amber },
            { label: 'Overdue', value: money(overdue), tint: overdue > 0 ? TINT.red : undefined },
            netOwed !== null && { label: 'Net you owe', value: money(netOwed), tint: primary },
          ]}
        />
        {unadjustedCredit > 0.5 ? (
          <Text variant="caption" tone="sub">
            {`${money(unadjustedCredit)} credit not yet adjusted against bills`}
          </Text>
        ) : null}
        {year ? (
          <KpiRow
            items={[
              { label: `Invoiced in ${year.year}`, value: money(year.invoiced), tint: TINT.violet },
              { label: 'Pieces', value: String(year.pieces) },
              year.charges > 0 && { label: 'Charges', value: money(year.charges) },
            ]}
          />
        ) : null}
      </Block>
      {ages ? <Ageing ages={ages} symbol={symbol} /> : null}
      {onPay ? (
        <Touchable accessibilityLabel="Send payment proof" onPress={onPay} style={styles.pay}>
          <Icon name="cloud-upload-outline" size={19} color={primary} />
          <Text variant="body" tone="primary" weight="700" style={styles.fill}>
            Send payment proof
          </Text>
          <Icon name="chevron-forward" size={17} color={primary} />
        </Touchable>
      ) : null}
      {bills.length ? (
        <Section title={`Open bills · ${bills.length}`} index={2}>
          {bills.map(({ no, due, amount, settled, outstanding, daysOverdue }, index) => {
            // Doubles as the overdue flag: at 12 days it is red and the note reads "12 days
            // overdue", while at 0 it is undefined and so is the note.
            const tint = daysOverdue > 0 ? TINT.red : undefined;
            // The position is the key because `readBill` keeps no id for a bill.
            return (
              <FigureRow
                key={index}
                left={<IconDisc icon="receipt-outline" tint={tint} />}
                title={no}
                sub={joined(`Due ${dmy(due)}`, money(amount), settled && `paid ${money(settled)}`)}
                value={money(outstanding)}
                tint={tint}
                note={tint && `${daysOverdue} days overdue`}
                noteTint={tint}
              />
            );
          })}
        </Section>
      ) : null}
    </>
  );
}

/**
 * Draws a box for each age in the fixed order of `AGES`, from not due to 90+ days. The amounts
 * were rounded to whole units when read, so a bucket of 0.4 arrives as 0, and its figure loses the
 * colour of its age while the box keeps its faint border and background.
 */
function Ageing({ ages, symbol }: { ages: NonNullable<BizOutstanding['ages']>; symbol: string }) {
  const styles = useStyles(makeStyles);
  return (
    <Section title="Ageing" index={1}>
      <HStack wrap gap={6} align="stretch" style={styles.ages}>
        {ages.map(({ key, label, tint, amount }) => (
          <View
            key={key}
            style={[
              styles.age,
              { borderColor: alpha(tint, 0.27), backgroundColor: alpha(tint, 0.06) },
            ]}
          >
            <Text variant="caption" tone="sub">
              {label}
            </Text>
            <TintedText
              variant="label"
              tone="sub"
              weight="800"
              translate={false}
              tint={amount ? tint : undefined}
            >
              {amt(amount, symbol)}
            </TintedText>
          </View>
        ))}
      </HStack>
    </Section>
  );
}

/**
 * The age boxes grow from a minimum width of 84, so they fill a wide row and wrap on a narrow one.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    fill: { flex: 1 },
    ages: { marginTop: 6 },
    age: { flexGrow: 1, minWidth: 84, padding: 8, borderWidth: 1, borderRadius: 10 },
    pay: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      minHeight: 50,
      marginBottom: 12,
      paddingHorizontal: 14,
      borderWidth: 1,
      borderRadius: 14,
      borderColor: t.primary,
      backgroundColor: t.card,
    },
  });
