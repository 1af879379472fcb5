import { useEffect, useState } from 'react';
import { Dimensions, ScrollView, StyleSheet } from 'react-native';

import { useUiPackV2 } from '@/context/config/uiPack';
import { onReturn, onSignIn } from '@/context/reloadEvents';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { useOnReturn } from '@/ui/data/useOnReturn';
import { useTextScale } from '@/ui/displayPrefs';
import { Gradient } from '@/ui/Gradient';
import { dismissKeyboard } from '@/ui/keyboard';
import { KeyboardAvoidingView } from '@/ui/KeyboardAvoidingView';
import { HStack } from '@/ui/layout/HStack';
import { SCREEN_MARGIN, SCREEN_WIDTH } from '@/ui/layout/Screen';
import { ScreenHeader } from '@/ui/layout/ScreenHeader';
import { useIsFocused } from '@/ui/navigation/nav';
import { View } from '@/ui/View';

import { CounterContext, useCounter, useIsRegister } from './counter';
import { CustomerCard } from './customers/CustomerCard';
import { GenerateSheet } from './generate/GenerateSheet';
import { LabelSheet } from './label/LabelSheet';
import { useLeave, useOwnCounter } from './leaving';
import { BreakdownSheet } from './pricing/BreakdownSheet';
import { PricingChips } from './pricing/PricingChips';
import { PricingSheets } from './pricing/PricingSheets';
import { SearchRow } from './search/SearchRow';
import { SearchSheets } from './search/SearchSheets';
import { useSearchFocus } from './search/useSearchFocus';
import { ActionBar } from './selection/ActionBar';
import { PieceList } from './selection/PieceList';

const CREAM = '#FFFDF8';
/** Below this height, the register's controls leave the list less than a row. */
const ROOMY_HEIGHT = 680;

export function ExhibitionSearchScreen() {
  const mode = useUiPackV2() ? 'register' : 'storefront';
  const counter = useOwnCounter(mode);
  useEffect(() => counter.setMode(mode), [counter, mode]);
  const isFocused = useIsFocused();
  useEffect(() => (isFocused ? counter.messages.attach() : undefined), [counter, isFocused]);
  useEffect(() => counter.search.start(), [counter]);
  useEffect(() => onSignIn(counter.search.repeat), [counter]);
  useOnReturn(counter.search.repeat);
  useEffect(() => onReturn(() => counter.customers.refreshDate()), [counter]);
  useEffect(() => void counter.customers.recent.load(), [counter]);
  return (
    <CounterContext value={counter}>
      <MainView />
      <SearchSheets />
      {mode === 'register' && <PricingSheets />}
      <BreakdownSheet />
      <LabelSheet />
      <GenerateSheet />
    </CounterContext>
  );
}

function MainView() {
  const isRegister = useIsRegister();
  const leave = useLeave();
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const { customers } = useCounter();
  const focus = useSearchFocus(() => customers.setPanelOpen(false));
  // A dark theme's text couldn't be read on cream.
  const background = isRegister && !theme.dark ? CREAM : theme.bg;
  const subtitle = isRegister
    ? 'Scan · customer · proforma invoice'
    : 'Scan · pick customer · quote / PO';
  // Not the window's height: a browser's keyboard lowers that, and would close again when the
  // search box moves into the list.
  const [height, setHeight] = useState(() => Dimensions.get('window').height);
  // Where the register's controls would leave the list hardly a row, they scroll with it.
  const isCrowded = (useTextScale() > 1.2 || height < ROOMY_HEIGHT) && isRegister;
  const controls = (
    <View style={styles.controls}>
      {isRegister && !focus.isFocused && <CustomerCard />}
      <SearchRow {...focus.fieldProps} />
      {isRegister && !focus.isFocused && <PricingChips />}
    </View>
  );

  return (
    <View
      {...focus.screenProps}
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[styles.fill, { backgroundColor: background }]}
    >
      <KeyboardAvoidingView behavior="padding" style={styles.fill}>
        <Gradient
          colors={theme.dark && !isRegister ? theme.accentGrad : [theme.goldSoft, background]}
          style={styles.header}
        >
          <ScreenHeader
            title="Exhibition Counter"
            subtitle={subtitle}
            onBack={leave}
            right={isRegister && <CustomerButtons />}
          />
          {!isCrowded && (
            <ScrollView
              keyboardShouldPersistTaps="handled"
              showsVerticalScrollIndicator={false}
              style={styles.scroll}
              contentContainerStyle={styles.scrollContent}
            >
              {controls}
            </ScrollView>
          )}
        </Gradient>
        <PieceList header={isCrowded && controls} />
        <ActionBar />
      </KeyboardAvoidingView>
    </View>
  );
}

function CustomerButtons() {
  const { primary } = useTheme();
  const { customers, flash } = useCounter();
  return (
    <HStack>
      <IconButton
        icon="camera-outline"
        label="Scan a visiting card"
        size={40}
        color={primary}
        onPress={() => flash('Visiting-card scan is not enabled on this API yet.')}
      />
      <IconButton
        icon="person-add-outline"
        label="Add a customer"
        size={40}
        color={primary}
        onPress={() => {
          // The customer card is hidden while the search box has the focus.
          dismissKeyboard();
          customers.startAdding();
        }}
      />
    </HStack>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    fill: { flex: 1 },
    // Shrinks and scrolls when the customer panel and the keyboard leave no room.
    header: {
      flexShrink: 1,
      borderBottomLeftRadius: 22,
      borderBottomRightRadius: 22,
      overflow: 'hidden',
      boxShadow: `0 1px 0 ${t.line}`,
    },
    scroll: { flexGrow: 0, flexShrink: 1 },
    scrollContent: {
      width: '100%',
      maxWidth: SCREEN_WIDTH,
      alignSelf: 'center',
      paddingHorizontal: SCREEN_MARGIN,
    },
    controls: { gap: t.spacing.sm, paddingBottom: t.spacing.md },
  });
