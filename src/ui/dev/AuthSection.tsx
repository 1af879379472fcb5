import { useState } from 'react';

import { useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';

import { Group } from './Group';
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

const later = () => new Promise((resolve) => setTimeout(resolve, 1600));

/** The white cards of the way in, and what belongs to the brand. */
export function AuthSection() {
  const theme = useTheme();
  const sheet = lightCardTheme(theme);
  const [agreed, setAgreed] = useState(false);
  const [open, setOpen] = useState(false);
  return (
    <>
      <Group title="The way in">
        <LanguageSwitch tint={theme.gold} dark={theme.dark} />
        <Card theme={sheet} style={{ padding: 20, gap: 14, borderRadius: 22 }}>
          <Ornament color={sheet.gold} />
          <Field theme={sheet} icon="mail-outline" placeholder="Enter your email address" />
          <PasswordField theme={sheet} placeholder="Create a strong password" />
          <CheckRow
            theme={sheet}
            checked={agreed}
            onChange={setAgreed}
            label="I agree to the terms"
          />
          <GlowButton theme={sheet} title="Create Account" icon="arrow-forward" onPress={later} />
          <GlowButton theme={sheet} title="Create Account" loading />
        </Card>
        <GlowButton plain title="Login" icon="arrow-forward" onPress={later} />
        <OutlineButton title="Open a dialog" onPress={() => setOpen(true)} />
        <Dialog
          visible={open}
          title="Mobile Login"
          icon="phone-portrait-outline"
          theme={sheet}
          onClose={() => setOpen(false)}
        >
          <Text style={{ color: sheet.sub, fontSize: 14, lineHeight: 21 }}>
            Enter your mobile number to receive a verification code.
          </Text>
          <Field
            theme={sheet}
            icon="call-outline"
            prefix="+91"
            placeholder="Enter mobile number"
            keyboardType="phone-pad"
          />
          <GlowButton still theme={sheet} title="Send Code" icon="paper-plane-outline" />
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
