/*
 * Draws each chart component with fixed sample figures, so it needs no server or sign-in. One
 * helper turns plain objects into the label and value pairs that the charts take.
 */
import { Area } from '@/ui/charts/Area';
import { Bars } from '@/ui/charts/Bars';
import { Columns } from '@/ui/charts/Columns';
import { Donut, DonutMini } from '@/ui/charts/Donut';
import { Spark } from '@/ui/charts/Spark';
import { Group, State } from '@/ui/dev/Group';
import { HStack } from '@/ui/layout/HStack';
import { showToast } from '@/ui/overlays/Toast';

/**
 * Keeps the order in which the keys are written, except that whole-number keys such as "2024"
 * would be moved to the front in ascending order.
 */
const series = (values: Record<string, number>) =>
  Object.entries(values).map(([label, value]) => ({ label, value }));

const SALES = series({
  Jul: 1_840_000,
  Aug: 2_310_000,
  Sep: 2_050_000,
  Oct: 4_620_000,
  Nov: 3_980_000,
  Dec: 2_760_000,
});
/**
 * The zero entry shows how the charts handle a category without a share.
 */
const CATEGORIES = series({
  Rings: 6_420_000,
  Earrings: 4_180_000,
  Necklaces: 3_950_000,
  Bangles: 2_130_000,
  Cufflinks: 0,
});
/**
 * These add up to 412 + 96 + 58 = 566, the figure typed by hand as the centre of DonutMini. Change
 * both together.
 */
const STOCK = series({ 'In stock': 412, 'On approval': 96, 'In production': 58 });
const TREND = SALES.map(({ value }) => value);

export function ChartsSection() {
  return (
    <>
      <Group title="Trends">
        <State name="Area">
          <Area data={SALES} />
        </State>
        <State name="Columns">
          <Columns data={SALES} money />
        </State>
        <State name="Spark">
          <HStack gap={24}>
            <Spark values={TREND} />
            <Spark values={TREND} kind="line" />
          </HStack>
        </State>
        <State name="Bars">
          <Bars data={CATEGORIES} />
        </State>
      </Group>
      <Group title="Shares">
        <State name="Donut">
          <Donut data={CATEGORIES} />
        </State>
        <State name="DonutMini, with slices to tap">
          <DonutMini
            data={STOCK}
            center="566"
            caption="pieces"
            onPressSlice={(index) => showToast(`Breakdown: ${STOCK[index]?.label}`)}
          />
        </State>
      </Group>
    </>
  );
}
