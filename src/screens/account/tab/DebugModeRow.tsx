/*
 * Shows the debug mode switch in a card whose border, icon colour and text change while it is on.
 * The mode lives in the debug log module and not in this component: the switch writes it there,
 * and the row redraws when that store reports a change.
 */
import { useSyncExternalStore } from 'react';
import { StyleSheet } from 'react-native';

import { isDebugOn, onDebugModeChange, setDebugMode } from '@/diagnostics/debugLog';
import { flushErrorReporter } from '@/diagnostics/errors';
import { useStyles, useTheme } from '@/theme/current';
import { SwitchRow } from '@/ui/forms/SwitchRow';
import { Card } from '@/ui/layout/Card';
import { IconTile } from '@/ui/layout/IconTile';
import { View } from '@/ui/View';

import { accountStyles } from '../kit/styles';

/**
 * Switching off also starts a flush of the error reporter, once the new mode is set. The flush
 * isn't awaited, so the change doesn't wait for it to finish.
 */
async function change(on: boolean) {
  await setDebugMode(on);
  if (!on) void flushErrorReporter();
}

export function DebugModeRow() {
  const { sub } = useTheme();
  const shared = useStyles(accountStyles);
  const on = useSyncExternalStore(onDebugModeChange, isDebugOn);
  return (
    <Card style={[shared.row, shared.list, on && styles.on]}>
      <IconTile round name="bug-outline" color={on ? '#d97706' : sub} />
      <View style={shared.fill}>
        <SwitchRow
          label="Debug mode"
          sub={
            on
              ? 'ON - errors and server replies are logged for support.'
              : 'Turn on if something is not working, so support can see what happened.'
          }
          value={on}
          onChange={change}
        />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({ on: { borderColor: '#f59e0b88' } });
