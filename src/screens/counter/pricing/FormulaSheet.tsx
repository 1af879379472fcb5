import { formulaLabel, type PriceFormula } from '@/net/storefront/formulas';
import type { Load } from '@/ui/data/useLoad';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { RadioRow } from '@/ui/forms/SelectSheet';
import { Sheet } from '@/ui/overlays/Sheet';
import { View } from '@/ui/View';

import { PricingChip } from './PricingChip';

interface FormulaChipProps {
  formula: PriceFormula | null;
  isRepricing: boolean;
  onPress: () => void;
}

export function FormulaChip({ formula, isRepricing, onPress }: FormulaChipProps) {
  const label = formula ? formulaLabel(formula) : 'Price by formula';
  return (
    <PricingChip
      icon="calculator-outline"
      label={label}
      translate={!formula}
      busy={isRepricing}
      onPress={onPress}
    />
  );
}

const detailOf = ({ divisore, formula, prezzo_per_carato }: PriceFormula) =>
  (divisore ? `÷ ${divisore}` : formula) +
  (prezzo_per_carato ? `  ·  € ${prezzo_per_carato}/ct` : '');

interface FormulaSheetProps {
  visible: boolean;
  onClose: () => void;
  /** From `useFormulas`. */
  formulas: Load<PriceFormula[]>;
  chosen: PriceFormula | null;
  onChoose: (formula: PriceFormula | null) => unknown;
  /** The first row, which chooses no formula. */
  noneLabel: string;
}

export function FormulaSheet(props: FormulaSheetProps) {
  const { visible, onClose, formulas, chosen, onChoose, noneLabel } = props;
  const choose = (formula: PriceFormula | null) => {
    onClose();
    onChoose(formula);
  };
  return (
    <Sheet
      visible={visible}
      onClose={onClose}
      title="Pricing formula"
      subtitle="prezzo = ceil2( Importo Riservato 1 / divisore )"
    >
      <View accessibilityRole="radiogroup" accessibilityLabel="Pricing formula">
        <RadioRow label={noneLabel} selected={!chosen} onPress={() => choose(null)} />
        {formulas.data?.map((formula) => (
          <RadioRow
            key={formula.id}
            label={formulaLabel(formula)}
            translate={false}
            sub={detailOf(formula)}
            selected={String(formula.id) === String(chosen?.id)}
            onPress={() => choose(formula)}
          />
        ))}
      </View>
      {formulas.state && <FeedbackState state={formulas.state} onRetry={formulas.reload} />}
    </Sheet>
  );
}
