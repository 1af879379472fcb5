import { StyleSheet } from 'react-native';

import { useSession } from '@/context/app';
import { useStore, useStoreSlice } from '@/lib/store';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { useTextScale } from '@/ui/displayPrefs';
import type { IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useBottomInset } from '@/ui/layout/insets';
import { SCREEN_MARGIN, SCREEN_WIDTH } from '@/ui/layout/Screen';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { useCounter, useIsRegister } from '../counter';
import { FlashMessage } from '../flash/FlashMessage';
import type { DocType } from '../generate/requests';
import { MissingPrices } from '../pricing/MissingPrices';
import { useAmountText, useTotals } from '../pricing/useTotals';

/** The selection's total and the document buttons, with the flash message above them. */
export function ActionBar() {
  const isRegister = useIsRegister();
  const styles = useStyles(makeStyles);
  const bottom = useBottomInset();
  const amount = useAmountText();
  const totals = useTotals();
  const { selection, pricing, generation, labelPiece } = useCounter();
  const pieces = useStoreSlice(selection.state, (state) => state.pieces);
  const isGenerateOpen = useStoreSlice(generation.state, ({ isOpen }) => isOpen);
  const isLabelOpen = useStore(labelPiece) !== null;
  const selected = Object.values(pieces);

  return (
    <>
      {!isGenerateOpen && !isLabelOpen && (
        // In the layout, so that the keyboard pushes it up with the bar.
        <View style={styles.message}>
          <FlashMessage style={{ bottom: selected.length ? 12 : bottom + 12 }} />
        </View>
      )}
      {selected.length > 0 && (
        <View style={[styles.bar, { paddingBottom: bottom + 12 }]}>
          <View style={styles.column}>
            {isRegister && <MissingPrices prices={pricing.formulaPrices} pieces={selected} />}
            <HStack gap={10}>
              <HStack aria-live="polite" gap={10} style={styles.total}>
                <Text variant="label" tone="sub">{`${selected.length} selected`}</Text>
                <Text variant="heading" translate={false} style={styles.total}>
                  {amount(totals?.netTotal)}
                </Text>
              </HStack>
              <Touchable onPress={generation.clear} style={styles.clear}>
                <Text variant="label" tone="danger" weight="700">
                  Clear
                </Text>
              </Touchable>
            </HStack>
            {isRegister ? (
              <ActBtn type="proforma" label="PROFORMA INVOICE" icon="receipt-outline" primary />
            ) : (
              <HStack gap={8}>
                <ActBtn type="quotation" label="Quotation" icon="reader-outline" />
                <ActBtn type="proforma" label="Proforma" icon="receipt-outline" />
                <ActBtn type="po" label="PO" icon="document-text-outline" primary />
              </HStack>
            )}
          </View>
        </View>
      )}
    </>
  );
}

interface ActBtnProps {
  type: DocType;
  label: string;
  icon: IconName;
  primary?: boolean;
}

function ActBtn({ type, label, icon, primary = false }: ActBtnProps) {
  const nav = useNav();
  const { gold, glow, onPrimary } = useTheme();
  const styles = useStyles(makeStyles);
  const { isAuthed } = useSession();
  const { generation } = useCounter();
  // Three buttons in large text have no room for icons.
  const hasIcon = useTextScale() <= 1.2;
  return (
    <ActionButton
      title={label}
      icon={hasIcon ? icon : undefined}
      variant={primary ? 'primary' : 'outline'}
      textColor={primary ? onPrimary : undefined}
      onPress={() => (isAuthed ? generation.openGenerate(type) : nav?.navigate('Login'))}
      style={[
        styles.button,
        !primary && { backgroundColor: alpha(gold, 0.08) },
        glow && { boxShadow: `0 3px 10px ${alpha(gold, primary ? 0.35 : 0.12)}` },
      ]}
    />
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    message: { zIndex: 1 },
    bar: { borderTopWidth: t.borderWidth, borderTopColor: t.line, backgroundColor: t.surface },
    column: {
      width: '100%',
      maxWidth: SCREEN_WIDTH,
      alignSelf: 'center',
      paddingHorizontal: SCREEN_MARGIN,
    },
    total: { flex: 1 },
    clear: { minWidth: 48, minHeight: 48, alignItems: 'flex-end', justifyContent: 'center' },
    button: { flexGrow: 1, flexShrink: 1, gap: 5, paddingHorizontal: 8 },
  });
