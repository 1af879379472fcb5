import { useEffect, useState } from 'react';

import { useConfig } from '@/context/app';
import { registerForPush } from '@/context/notifications/push';
import { getConsent, setConsent } from '@/diagnostics/analytics';
import { createLatest } from '@/lib/latest';
import { useStyles } from '@/theme/current';
import { SwitchRow } from '@/ui/forms/SwitchRow';
import { Card } from '@/ui/layout/Card';
import { MenuRow } from '@/ui/layout/MenuRow';

import { accountStyles } from '../kit/styles';

export function PushRegistrationCard() {
  const { config } = useConfig();
  const shared = useStyles(accountStyles);
  const [result, setResult] = useState('Register for push so warnings arrive with the app closed.');
  const register = async () => {
    const token = await registerForPush(config.push ?? {});
    setResult(
      token
        ? 'This device is registered for notifications.'
        : 'Permission denied, so this device will not receive notifications.',
    );
  };
  return (
    <Card style={shared.list}>
      <MenuRow
        last
        icon="phone-portrait-outline"
        label="Enable on this device"
        sub={result}
        onPress={register}
      />
    </Card>
  );
}

export function ConsentCard() {
  const shared = useStyles(accountStyles);
  const [granted, setGranted] = useState(false);
  const [taps] = useState(createLatest);
  useEffect(() => {
    const isUntouched = taps.watch();
    void getConsent().then((stored) => isUntouched() && setGranted(stored));
  }, [taps]);

  // The switch moves at once, then settles on what was really stored.
  async function change(next: boolean) {
    const isLatest = taps.start();
    setGranted(next);
    await setConsent(next).catch(() => undefined);
    const stored = await getConsent();
    if (isLatest()) setGranted(stored);
  }

  return (
    <Card style={shared.list}>
      <SwitchRow
        label="Help improve the app"
        sub={
          granted
            ? 'On — which screens you open, searches and taps are shared with the store, without your messages, passwords or contact details.'
            : 'Off — nothing about how you use the app is collected.'
        }
        value={granted}
        onChange={(next) => void change(next)}
      />
    </Card>
  );
}
