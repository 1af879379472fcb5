/*
 * Shows the sign-in controls and the brand pieces in two groups. The current theme is read once
 * and a second one is derived from it for the light surfaces; the controls inside the card and the
 * dialog receive that second theme as a prop, while those outside are not given it. Two pieces of
 * local state drive the checkbox and the dialog. The text fields get neither a value nor a change
 * handler, so nothing typed into them is held here.
 */
import { useState } from 'react';

import { useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';

import { Group } from './Group';
import { slowAction } from './slowAction';
import { GlowButton } from '../buttons/GlowButton';
import { OutlineButton } from '../buttons/GradientButton';
import { DiamondLoader } from '../feedback/DiamondLoader';
import { CheckRow, Field, PasswordField } from '../forms/Field';
import { LanguageSwitch } from '../forms/LanguageSwitch';
import { Card } from '../layout/Card';
import { Ornament } from '../layout/Ornament';
import { TrustBadges } from '../layout/TrustBadges';
import { BrandLogo } from '../media/BrandLogo';
import { GlowBackdrop } from '../motion/GlowBackdrop';
import { Dialog } from '../overlays/Dialog';
import { Text } from '../Text';
import { View } from '../View';

/** The light cards of the sign-in screens, and the brand components. */
export function AuthSection() {
  const theme = useTheme();
  // A plain value, not a provider, so it has to be handed to each control by hand; one added to
  // the card or the dialog without `theme={cardTheme}` is not told about the light colours. The
  // ornament and the dialog's text take a single colour from it instead.
  const cardTheme = lightCardTheme(theme);
  // Drives the tick of the row alone: the Create Account button does not depend on it.
  const [agreed, setAgreed] = useState(false);
  // Becomes true through the outline button and false through the dialog's `onClose`. Send Code
  // has no handler, so pressing it does not change this.
  const [open, setOpen] = useState(false);
  return (
    <>
      <Group title="Sign-in">
        <LanguageSwitch tint={theme.primary} dark={theme.dark} />
        <Card theme={cardTheme} style={{ padding: 20, gap: 14, borderRadius: 22 }}>
          <Ornament color={cardTheme.primary} />
          <Field theme={cardTheme} icon="mail-outline" placeholder="Enter your email address" />
          <PasswordField theme={cardTheme} placeholder="Create a strong password" />
          <CheckRow
            theme={cardTheme}
            checked={agreed}
            onChange={setAgreed}
            label="I agree to the terms"
          />
          <GlowButton
            theme={cardTheme}
            title="Create Account"
            icon="arrow-forward"
            onPress={slowAction}
          />
          <GlowButton theme={cardTheme} title="Create Account" loading />
        </Card>
        <GlowButton plain title="Login" icon="arrow-forward" onPress={slowAction} />
        <OutlineButton title="Open a dialog" onPress={() => setOpen(true)} />
        <Dialog
          visible={open}
          title="Mobile Login"
          icon="phone-portrait-outline"
          theme={cardTheme}
          onClose={() => setOpen(false)}
        >
          <Text variant="body" style={{ color: cardTheme.sub }}>
            Enter your mobile number to receive a verification code.
          </Text>
          <Field
            theme={cardTheme}
            icon="call-outline"
            prefix="+91"
            placeholder="Enter mobile number"
            keyboardType="phone-pad"
          />
          <GlowButton noGlow theme={cardTheme} title="Send Code" icon="paper-plane-outline" />
        </Dialog>
      </Group>
      <Group title="The brand">
        <BrandLogo style={{ height: 72 }} />
        <Ornament outline />
        <TrustBadges items={['100% Secure', 'Certified Diamonds', 'Lifetime Authenticity']} />
        <View style={{ alignItems: 'center' }}>
          <DiamondLoader color={theme.primary} size={30} />
        </View>
        <View style={{ height: 360, overflow: 'hidden', borderRadius: 18 }}>
          <GlowBackdrop />
        </View>
      </Group>
    </>
  );
}
