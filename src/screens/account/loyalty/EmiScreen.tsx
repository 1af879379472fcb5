import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useCurrency } from '@/context/app';
import { api } from '@/net/storefront';
import { useStyles, useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { useLoad } from '@/ui/data/useLoad';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { Chip } from '@/ui/forms/Chip';
import { Field } from '@/ui/forms/Field';
import { Badge } from '@/ui/layout/Badge';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { IconTile } from '@/ui/layout/IconTile';
import { Screen } from '@/ui/layout/Screen';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { EMI_AMOUNTS, readBanks, startAmount, typedAmount, type EmiPlan } from './emi';
import { Notice } from '../kit/blocks';
import { accountStyles } from '../kit/styles';

export function EmiScreen(params: ScreenProps<'Emi'>) {
  const shared = useStyles(accountStyles);
  const [amount, setAmount] = useState(() => startAmount(params.amount));
  const { data: banks, state, reload } = useLoad(() => api.emiOptions(amount), [amount], readBanks);
  return (
    <Screen
      title="EMI Plans"
      subtitle="Split your purchase into easy installments"
      dismissKeyboardOnDrag
      style={shared.content}
    >
      <AmountCard amount={amount} onChange={setAmount} />
      {state ? (
        <FeedbackState state={state} onRetry={reload} />
      ) : banks.length ? (
        banks.map(({ name, plans }) => (
          <Card key={name} style={shared.list}>
            <View style={shared.row}>
              <IconTile set="material" name="bank-outline" />
              <Text variant="subheading" translate={false} style={shared.fill}>
                {name}
              </Text>
            </View>
            {plans.map((plan, index) => (
              <PlanRow key={plan.id || `row${index}`} {...plan} />
            ))}
          </Card>
        ))
      ) : (
        <Notice
          icon={{ set: 'material', name: 'bank-outline' }}
          text="No EMI plans for this amount. Try a higher amount."
        />
      )}
      <Text variant="caption" tone="faint" style={shared.centered}>
        Indicative only. Final EMI plans, interest & eligibility are confirmed by your bank at
        checkout.
      </Text>
    </Screen>
  );
}

function AmountCard({ amount, onChange }: { amount: number; onChange: (amount: number) => void }) {
  const { money, currency } = useCurrency();
  const shared = useStyles(accountStyles);
  const [custom, setCustom] = useState('');
  const calculate = () => onChange(typedAmount(custom, currency.factor) ?? amount);
  const choose = (preset: number) => {
    setCustom('');
    onChange(preset);
  };
  return (
    <Card style={shared.form}>
      <View>
        <Text variant="overline" tone="sub">
          PURCHASE AMOUNT
        </Text>
        <Text variant="title" translate={false} style={styles.amount}>
          {money(amount)}
        </Text>
      </View>
      <HStack wrap gap={8}>
        {EMI_AMOUNTS.map((preset) => (
          <View key={preset} style={styles.preset}>
            <Chip label={money(preset)} active={preset === amount} onPress={() => choose(preset)} />
          </View>
        ))}
      </HStack>
      <HStack gap={8}>
        <View style={shared.fill}>
          <Field
            placeholder="Custom amount"
            keyboardType="number-pad"
            value={custom}
            onChangeText={setCustom}
            onSubmitEditing={calculate}
          />
        </View>
        <ActionButton title="Calculate" onPress={calculate} />
      </HStack>
    </Card>
  );
}

function PlanRow({ months, noCost, rate, monthly, total, fee }: EmiPlan) {
  const { money } = useCurrency();
  const { success } = useTheme();
  const shared = useStyles(accountStyles);
  return (
    <View style={[shared.row, shared.divider]}>
      <View style={[shared.fill, styles.terms]}>
        <HStack wrap gap={8}>
          <Text variant="body" weight="700">{`${months} months`}</Text>
          {noCost ? <Badge text="No Cost EMI" color={success} /> : null}
          {!noCost && rate !== null ? (
            <Text variant="caption" tone="sub">{`${rate}% p.a.`}</Text>
          ) : null}
        </HStack>
        <Text
          variant="caption"
          tone="sub"
        >{`Total ${money(total)}${fee > 0 ? ` · fee ${money(fee)}` : ''}`}</Text>
      </View>
      <View style={styles.monthly}>
        <Text variant="subheading" translate={false} style={shared.accent}>
          {money(monthly)}
        </Text>
        <Text variant="caption" tone="sub">
          /month
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  amount: { fontSize: 30, lineHeight: 40 },
  preset: { flexGrow: 1, flexBasis: 110 },
  terms: { gap: 3 },
  monthly: { alignItems: 'flex-end' },
});
