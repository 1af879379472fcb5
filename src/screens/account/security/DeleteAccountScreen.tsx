import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useConfig, useSession } from '@/context/app';
import { api } from '@/net/storefront';
import { removeEnrolments } from '@/screens/auth';
import { useStyles } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { warnIfUnanswered } from '@/ui/data/unconfirmed';
import { Failure } from '@/ui/data/unwrap';
import { useWrite } from '@/ui/data/useWrite';
import { FormMessage } from '@/ui/forms/FormMessage';
import { LabelledField } from '@/ui/forms/Labelled';
import { useForm } from '@/ui/forms/useForm';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { IconTile } from '@/ui/layout/IconTile';
import { Screen } from '@/ui/layout/Screen';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';

import { deletionFailure, deletionValidation } from './deletion';
import { SuccessLine } from '../kit/blocks';
import { accountStyles, FORM_WIDTH } from '../kit/styles';
import { useSignOut } from '../kit/useSignOut';

const RED = '#e11d48';
const SIGN_OUT_DELAY_MS = 1600;

function useDeletion(helpEmail: string) {
  const { user } = useSession();
  const signOut = useSignOut();
  const [done, setDone] = useState(false);
  const deletion = useWrite(async (password: string, reason: string) => {
    const response = await api.deleteAccount({ password, reason });
    if (response.success !== true) {
      const failure = deletionFailure(response, helpEmail);
      // Also an alert: a deleted account's session soon ends, and this screen with it.
      warnIfUnanswered(response, failure);
      throw new Failure(failure);
    }
    // Never cleared: the sign-out must follow even if the user leaves the screen.
    setTimeout(() => void signOut(), SIGN_OUT_DELAY_MS);
    setDone(true);
    // The account is gone, whatever becomes of the enrolments.
    if (user) await removeEnrolments(user).catch(() => undefined);
  });
  const form = useForm(
    { reason: '', password: '', confirmation: '' },
    async ({ reason, password, confirmation }) => {
      if (done) return null;
      const text = deletionValidation(password, confirmation);
      if (text) return { text };
      await deletion.run(password, reason.trim());
      return null;
    },
  );
  return { form, done, error: form.error?.text ?? deletion.error ?? '' };
}

export function DeleteAccountScreen() {
  const { config, store } = useConfig();
  const { user } = useSession();
  const nav = useNav();
  const shared = useStyles(accountStyles);
  const helpEmail =
    config.settings.company_email ||
    config.store.email ||
    config.settings.support_email ||
    store?.email ||
    '';
  const firm = store?.name || config.store.name || 'our team';
  const account = user?.email || user?.phone;
  const { form, done, error } = useDeletion(helpEmail);

  return (
    <Screen
      title="Delete Account"
      subtitle="Permanently remove your account"
      related="account"
      active="DeleteAccount"
      width={FORM_WIDTH}
      style={shared.content}
    >
      <HStack justify="center">
        <IconTile round set="material" name="account-remove-outline" size={68} color={RED} />
      </HStack>
      <Card style={styles.warning}>
        <Text variant="heading">This cannot be undone</Text>
        <Text variant="small" tone="sub">
          <Text>
            Deleting your account permanently removes your profile, saved addresses, wishlist and
            cart.
          </Text>
          <Text>
            {` Past orders are kept only where ${firm} is legally required to retain them (tax and accounting records), and are no longer linked to a usable login.`}
          </Text>
        </Text>
        {account ? (
          <Text variant="label">
            <Text>{'Signed in as '}</Text>
            <Text translate={false}>{account}</Text>
          </Text>
        ) : null}
      </Card>
      <Card style={shared.form}>
        <LabelledField
          label="Reason (optional)"
          placeholder="Tell us why you're leaving"
          multiline
          autoCorrect
          autoCapitalize="sentences"
          value={form.values.reason}
          onChangeText={(text) => form.setValue('reason', text)}
          style={styles.reason}
        />
        <LabelledField
          {...form.field('password')}
          label="Your password"
          accessibilityLabel="Account password"
          placeholder="Enter your password"
          secureTextEntry
          autoComplete="current-password"
        />
        {/* No submit from the keyboard: deleting takes a press of the button. */}
        <LabelledField
          {...form.field('confirmation')}
          label="Type DELETE to confirm"
          accessibilityLabel="Deletion confirmation"
          placeholder="DELETE"
          autoCapitalize="characters"
          returnKeyType="done"
          submitBehavior="blurAndSubmit"
          onSubmitEditing={undefined}
        />
        <FormMessage text={error} />
        {done ? (
          <SuccessLine text="Your account has been deleted. You will now be signed out." />
        ) : null}
        <ActionButton
          title="Delete My Account"
          icon="trash-outline"
          color={RED}
          textColor="#fff"
          disabled={done}
          loading={form.busy}
          onPress={form.submit}
        />
        <ActionButton
          title="Cancel"
          accessibilityLabel="Cancel account deletion"
          variant="outline"
          onPress={nav?.goBack}
        />
      </Card>
      {helpEmail ? (
        <Text
          variant="caption"
          tone="faint"
          style={shared.centered}
        >{`Need help first? Email ${helpEmail}.`}</Text>
      ) : null}
    </Screen>
  );
}

const styles = StyleSheet.create({
  warning: { gap: 8, padding: 16 },
  reason: { minHeight: 88, paddingVertical: 12 },
});
