/*
 * Draws the price controls of the filter drawer: two typed bounds, a row of preset bands and, when
 * the shop has formulas, a choice of the one to price by. Nothing is kept in local state. The
 * fields and the bands read and write the same two strings in `shop.filters`, so a tapped band
 * fills the fields and a typed pair can light up a band. The chosen formula travels separately,
 * through `setFormulaId`.
 */
import { ScrollView, StyleSheet } from 'react-native';

import { useCurrency } from '@/context/app';
import { typedRoundSum } from '@/lib/text';
import { deepAccent } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles } from '@/theme/current';
import { Chip } from '@/ui/forms/Chip';
import { Field } from '@/ui/forms/Field';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { Warning } from './Section';
import type { Shop } from '../useShop';

/**
 * Bounds are strings because they go into the filters as they are and are compared there as
 * strings; '' leaves that end open. Labels double as React keys, so they must stay unique.
 */
const PRICE_BANDS = [
  { label: 'Under 1K', price_min: '', price_max: '1000' },
  { label: '1K – 5K', price_min: '1000', price_max: '5000' },
  { label: '5K – 10K', price_min: '5000', price_max: '10000' },
  { label: '10K+', price_min: '10000', price_max: '' },
];
/**
 * Clears both ends at once. Its keys also define which fields a `Bound` may edit.
 */
const NO_BOUNDS = { price_min: '', price_max: '' };

export function PriceFilter({ shop }: { shop: Shop }) {
  const styles = useStyles(makeStyles);
  const { filters, update, ignoredReason } = shop;
  return (
    <>
      {shop.priceUnsupported ? (
        <Warning>
          {ignoredReason('price_min') ||
            ignoredReason('prezzo_min') ||
            'Price filtering is not available for these designs yet.'}
        </Warning>
      ) : null}
      {shop.formulas.length ? <PriceBasis shop={shop} /> : null}
      <HStack gap={8}>
        <Bound shop={shop} field="price_min" placeholder="Min" />
        <Text aria-hidden translate={false} tone="sub">
          —
        </Text>
        <Bound shop={shop} field="price_max" placeholder="Max" />
      </HStack>
      <HStack wrap gap={8}>
        {PRICE_BANDS.map(({ label, ...band }) => {
          // Both ends must match exactly: typing 1000 and 5000 selects "1K – 5K", but typing 0 and
          // 1000 doesn't select "Under 1K", whose lower end is ''. With no bounds set nothing is
          // selected, since each band has at least one.
          const selected =
            band.price_min === filters.price_min && band.price_max === filters.price_max;
          return (
            <Touchable
              key={label}
              accessibilityState={{ selected }}
              onPress={() => update(selected ? NO_BOUNDS : band)}
              style={[styles.band, selected && styles.currentBand]}
            >
              <Text variant="label" style={selected && styles.currentLabel}>
                {label}
              </Text>
            </Touchable>
          );
        })}
      </HStack>
    </>
  );
}

/**
 * Formula ids are turned into strings to match `formulaId`. Pressing the active chip only sets the
 * same id again, so a basis can be swapped here but not cleared. A formula with an empty `codice`
 * is labelled by its id.
 */
function PriceBasis({ shop: { formulas, formulaId, setFormulaId } }: { shop: Shop }) {
  const styles = useStyles(makeStyles);
  return (
    <>
      <Text variant="overline" tone="sub">
        PRICE BASIS
      </Text>
      <ScrollView
        horizontal
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.formulas}
      >
        {formulas.map(({ id, codice }) => (
          <Chip
            key={id}
            translate={false}
            label={codice || String(id)}
            active={String(id) === formulaId}
            onPress={() => setFormulaId(String(id))}
          />
        ))}
      </ScrollView>
    </>
  );
}

interface BoundProps {
  shop: Shop;
  field: keyof typeof NO_BOUNDS;
  placeholder: string;
}

/**
 * Stores the cleaned text instead of the raw input, so typing "10,000" puts "10000" in the filters
 * and back in the field. The computed key changes this bound alone. Each keystroke updates the
 * filters; the delay before a request is in `useProducts`.
 */
function Bound({ shop, field, placeholder }: BoundProps) {
  const styles = useStyles(makeStyles);
  const { currency } = useCurrency();
  return (
    <View style={styles.bound}>
      <Field
        prefix={currency?.symbol}
        placeholder={placeholder}
        keyboardType="numeric"
        value={shop.filters[field]}
        onChangeText={(text) => shop.update({ [field]: typedRoundSum(text) })}
      />
    </View>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    formulas: { gap: 8 },
    bound: { flex: 1, minWidth: 0 },
    band: {
      flexGrow: 1,
      flexBasis: '40%',
      alignItems: 'center',
      justifyContent: 'center',
      minHeight: 44,
      borderWidth: 1.2,
      borderRadius: 22,
      borderColor: t.line,
    },
    currentBand: { borderColor: t.primary, backgroundColor: alpha(t.primary, 0.1) },
    currentLabel: { color: deepAccent(t), fontWeight: '700' },
  });
