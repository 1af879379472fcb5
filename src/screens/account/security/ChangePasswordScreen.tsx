import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useSession } from '@/context/app';
import { useStyles, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { unconfirmed } from '@/ui/data/unconfirmed';
import { useWrite } from '@/ui/data/useWrite';
import { ProgressBar } from '@/ui/feedback/ProgressBar';
import type { FieldProps } from '@/ui/forms/Field';
import { FormLock } from '@/ui/forms/FormLock';
import { FormMessage } from '@/ui/forms/FormMessage';
import { LabelledField } from '@/ui/forms/Labelled';
import { useForm } from '@/ui/forms/useForm';
import { Icon } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { IconTile } from '@/ui/layout/IconTile';
import { Screen } from '@/ui/layout/Screen';
import { useIsFocused, useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { NO_PASSWORDS, passwordValidation, strengthOf } from './password';
import { Footnote, SuccessLine, Tip } from '../kit/blocks';
import { accountStyles, FORM_WIDTH } from '../kit/styles';
import { ensureOk } from '../kit/succeeded';

const RETURN_DELAY_MS = 900;
const NOT_CHANGED = 'Could not change your password. Please try again.';
const MAYBE_CHANGED = `${unconfirmed('your new password', 'saved')} If your current one is refused when you try again, the new one is valid.`;

export function ChangePasswordScreen() {
  const { changePassword } = useSession();
  const shared = useStyles(accountStyles);
  const [done, setDone] = useState(false);
  const change = useWrite(
    (current: string, next: string) => ensureOk(changePassword(current, next), NOT_CHANGED),
    { unconfirmed: MAYBE_CHANGED },
  );
  const form = useForm(NO_PASSWORDS, async (values) => {
    if (done) return null;
    const text = passwordValidation(values);
    if (text) return { text };
    setDone(await change.run(values.current, values.next));
    return null;
  });
  useReturnWhen(done);
  const field = (name: keyof typeof NO_PASSWORDS) => ({
    ...form.field(name),
    ...(done && { value: '' }),
  });

  return (
    <Screen
      title="Change Password"
      subtitle="Keep your account secure"
      related="account"
      active="ChangePassword"
      dismissKeyboardOnDrag
      width={FORM_WIDTH}
      style={shared.content}
    >
      <HStack justify="center">
        <IconTile round set="material" name="shield-lock-outline" size={68} />
      </HStack>
      <Card style={shared.form}>
        <FormLock busy={change.busy || done}>
          <PwField
            {...field('current')}
            label="Current Password"
            icon="lock-closed-outline"
            placeholder="Enter your current password"
            autoComplete="current-password"
          />
          <PwField
            {...field('next')}
            label="New Password"
            icon="key-outline"
            placeholder="Enter your new password"
            autoComplete="new-password"
          />
          {done ? null : <StrengthMeter password={form.values.next} />}
          <PwField
            {...field('confirmation')}
            label="Confirm New Password"
            icon="shield-checkmark-outline"
            placeholder="Confirm your new password"
            autoComplete="new-password"
          />
        </FormLock>
      </Card>
      <FormMessage text={form.error?.text ?? change.error ?? ''} />
      {done ? <SuccessLine text="Password changed ✓" /> : null}
      <Tip
        icon="shield-checkmark-outline"
        title="Security Tips"
        text="A strong password keeps your account and precious collections safe."
      />
      <ActionButton
        title="Update Password"
        loading={change.busy}
        disabled={done}
        onPress={form.submit}
      />
      <Footnote icon="shield-outline" text="Your security is our top priority" />
    </Screen>
  );
}

/** Waits until this screen is on top, because `goBack` closes the top one. */
function useReturnWhen(done: boolean) {
  const nav = useNav();
  const isDue = useIsFocused() && done;
  const goBack = useEffectEvent(() => nav?.goBack());
  useEffect(() => {
    if (!isDue) return;
    const timer = setTimeout(goBack, RETURN_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isDue]);
}

function PwField(field: FieldProps & { label: string; placeholder: string }) {
  const { sub } = useTheme();
  const [shown, setShown] = useState(false);
  const toggle = (
    <IconButton
      icon={shown ? 'eye-outline' : 'eye-off-outline'}
      label={`${shown ? 'Hide' : 'Show'} ${field.placeholder.toLowerCase()}`}
      size={44}
      iconSize={20}
      color={sub}
      onPress={() => setShown(!shown)}
      style={styles.toggle}
    />
  );
  return <LabelledField {...field} secureTextEntry={!shown} right={toggle} />;
}

function StrengthMeter({ password }: { password: string }) {
  const { gold, card } = useTheme();
  const strength = strengthOf(password, gold);
  if (!strength) return null;
  return (
    <View style={styles.meter}>
      <Text variant="caption" tone="sub">
        <Text>{'Password Strength: '}</Text>
        <Text weight="700" style={{ color: legible(strength.color, card) }}>
          {strength.label}
        </Text>
      </Text>
      <ProgressBar
        label="Password strength"
        value={strength.fill}
        color={strength.color}
        height={5}
      />
      <HStack gap={6}>
        <Icon name="sparkles-outline" size={14} color={gold} />
        <Text variant="caption" tone="sub" style={styles.hint}>
          Use 8+ characters with a mix of letters, numbers & symbols
        </Text>
      </HStack>
    </View>
  );
}

const styles = StyleSheet.create({
  toggle: { marginVertical: -8, marginRight: -8 },
  meter: { gap: 6 },
  hint: { flex: 1 },
});
