import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useConfig, useSession } from '@/context/app';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { GradientButton } from '@/ui/buttons/GradientButton';
import { useWrite } from '@/ui/data/useWrite';
import { FormLock } from '@/ui/forms/FormLock';
import { FormMessage } from '@/ui/forms/FormMessage';
import { LabelledField } from '@/ui/forms/Labelled';
import { useForm } from '@/ui/forms/useForm';
import { Icon } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { Screen } from '@/ui/layout/Screen';
import { Avatar } from '@/ui/media/Avatar';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { latestWith, profileOf, profileValidation, type Profile } from './profile';
import { Footnote, SuccessLine, Tip } from '../kit/blocks';
import { accountStyles, FORM_WIDTH } from '../kit/styles';
import { ensureOk } from '../kit/succeeded';
import { nameOf } from '../kit/user';

const FIELDS = [
  { key: 'name', label: 'Full Name', icon: 'person-outline' },
  { key: 'phone', label: 'Mobile Number', icon: 'call-outline' },
  { key: 'city', label: 'City', icon: 'location-outline' },
  { key: 'state', label: 'State (Optional)', icon: 'business-outline' },
  { key: 'address', label: 'Address (Optional)', icon: 'home-outline' },
] as const;

const NOT_SAVED = 'Could not save profile. Your details are retained.';
const NOT_SENT =
  'Could not save profile. Check your connection and try again. Your details are retained.';

export function EditProfileScreen() {
  const { user, saveProfile } = useSession();
  const { app } = useConfig().config;
  const shared = useStyles(accountStyles);
  const [saved, setSaved] = useState(false);
  const [shown, setShown] = useState(() => profileOf(user));
  const save = useWrite(async (values: Profile) => {
    await ensureOk(saveProfile(await latestWith(values, shown)), NOT_SAVED, NOT_SENT);
    setShown(values);
  });
  const form = useForm(shown, async (values) => {
    setSaved(false);
    const text = profileValidation(values.name, values.phone);
    if (text) return { text };
    setSaved(await save.run(values));
    return null;
  });

  return (
    <Screen
      title="Edit Profile"
      subtitle="Manage your personal details"
      related="account"
      active="EditProfile"
      dismissKeyboardOnDrag
      width={FORM_WIDTH}
      style={shared.content}
    >
      <Identity name={nameOf(user)} email={user?.email} />
      <Tip
        icon="shield-checkmark-outline"
        title="Keep your profile information up to date"
        text={`This helps us personalize your ${app.app_name || app.name || 'shopping'} experience.`}
      />
      <Card style={shared.form}>
        <FormLock busy={save.busy}>
          {FIELDS.map(({ key, label, icon }) => (
            <LabelledField
              key={key}
              {...form.field(key)}
              label={label}
              icon={icon}
              autoCapitalize={key === 'phone' ? 'none' : 'words'}
              keyboardType={key === 'phone' ? 'phone-pad' : 'default'}
            />
          ))}
        </FormLock>
      </Card>
      <FormMessage text={form.error?.text ?? save.error ?? ''} />
      {saved ? <SuccessLine text="Profile updated ✓" /> : null}
      <GradientButton
        title="Save Changes"
        accessibilityLabel={save.busy ? 'Saving profile' : 'Save profile'}
        loading={save.busy}
        onPress={form.submit}
      />
      <Footnote icon="lock-closed-outline" text="Your information is saved to your account" />
    </Screen>
  );
}

function Identity({ name, email }: { name: string; email?: string }) {
  const { primary } = useTheme();
  const shared = useStyles(accountStyles);
  const styles = useStyles(makeStyles);
  return (
    <Card style={shared.row}>
      <View>
        <Avatar size={60} />
        <View style={styles.pencil}>
          <Icon name="pencil" size={11} color={primary} />
        </View>
      </View>
      <View style={shared.fill}>
        <Text variant="heading" translate={!name} numberOfLines={2}>
          {name || 'Your Name'}
        </Text>
        {email ? (
          <Text variant="small" tone="sub" translate={false} numberOfLines={1}>
            {email}
          </Text>
        ) : null}
      </View>
    </Card>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    pencil: {
      position: 'absolute',
      right: -2,
      bottom: -2,
      width: 22,
      height: 22,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 11,
      borderWidth: 1,
      borderColor: t.line,
      backgroundColor: t.card,
    },
  });
