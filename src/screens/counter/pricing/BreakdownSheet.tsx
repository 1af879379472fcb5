import { StyleSheet } from 'react-native';

import { useStore } from '@/lib/store';
import { fixText, registerAmount } from '@/screens/staffPieces';
import { useTheme } from '@/theme/current';
import { groupNumber } from '@/theme/money';
import { AmountRow } from '@/ui/layout/AmountRow';
import { HStack } from '@/ui/layout/HStack';
import { Sheet } from '@/ui/overlays/Sheet';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { useCounter } from '../counter';

/** The formula's own steps and result, before the counter rounds it up. */
export function BreakdownSheet() {
  const { gold } = useTheme();
  const { sheet } = useCounter().pricing;
  const { isOpen, name, breakdown } = useStore(sheet);
  return (
    <Sheet
      visible={isOpen}
      onClose={() => sheet.patch({ isOpen: false })}
      title={name}
      subtitle={breakdown?.espressione}
      translateTitles={false}
    >
      {breakdown?.steps.map(({ voce, calcolo, valore }, index) => (
        <HStack key={index} gap={12} style={styles.step}>
          <View style={styles.texts}>
            <Text variant="label" translate={false}>
              {voce}
            </Text>
            <Text variant="caption" tone="sub" translate={false}>
              {fixText(calcolo)}
            </Text>
          </View>
          <Text variant="label" weight="700" translate={false}>
            {groupNumber(valore, { decimals: 4 })}
          </Text>
        </HStack>
      ))}
      <AmountRow strong label="Price" value={registerAmount(breakdown?.prezzo)} color={gold} />
    </Sheet>
  );
}

const styles = StyleSheet.create({
  step: { paddingVertical: 8 },
  texts: { flex: 1 },
});
