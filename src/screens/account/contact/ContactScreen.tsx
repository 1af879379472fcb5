import { useRef } from 'react';
import { StyleSheet, type ScrollView } from 'react-native';

import { useConfig } from '@/context/app';
import { api } from '@/net/storefront';
import { openLink } from '@/platform/links';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { readContacts, type ContactButton } from '@/ui/contactChannels';
import { useLoad } from '@/ui/data/useLoad';
import { FormLock } from '@/ui/forms/FormLock';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Screen } from '@/ui/layout/Screen';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { CompanyCard } from './CompanyCard';
import { buttonsOf, companyOf, DIRECT_CHANNELS, SOCIAL_CHANNELS } from './contact';
import { MessageForm } from './MessageForm';
import { useContactForm } from './useContactForm';
import { Notice } from '../kit/blocks';
import { Section } from '../kit/Section';
import { accountStyles } from '../kit/styles';

const SECTION_GAP = 22;

const SUPPORT_TOPICS = [
  ['cube-outline', 'Order Status & Tracking'],
  ['refresh-outline', 'Returns & Exchange'],
  ['card-outline', 'Payment & EMI'],
  ['diamond-outline', 'Custom / Bespoke Design'],
  ['shield-checkmark-outline', 'Certification & Care'],
  ['construct-outline', 'Warranty & Repairs'],
] as const;

export function ContactScreen() {
  const { config, store } = useConfig();
  const { primary, reducedEffects } = useTheme();
  const shared = useStyles(accountStyles);
  const styles = useStyles(makeStyles);
  // Without the channels, the configuration's contact details and the form remain.
  const buttons = useLoad(api.floatingContact, [], readContacts).data ?? [];
  const company = companyOf(buttons, config, store);
  const form = useContactForm();
  const scroll = useRef<ScrollView>(null);
  const formTop = useRef(0);
  const pickTopic = (topic: string) => {
    form.addTopic(topic);
    if (formTop.current)
      scroll.current?.scrollTo({ y: formTop.current - 12, animated: !reducedEffects });
  };

  return (
    <Screen
      title="Contact Us"
      subtitle="We're here to help"
      related="account"
      active="Contact"
      scrollRef={scroll}
      dismissKeyboardOnDrag
      style={styles.content}
    >
      {/* Measures what lies above the form: the web reports changes of size only, not of position. */}
      <View
        style={styles.content}
        onLayout={({ nativeEvent: { layout } }) =>
          (formTop.current = layout.y + layout.height + SECTION_GAP)
        }
      >
        <Notice
          icon={{ name: 'headset-outline' }}
          title="Get in touch"
          text={`Questions about an order, a design or a custom piece? The ${company.name} team is happy to help.`}
        />
        <DirectChannels buttons={buttonsOf(buttons, DIRECT_CHANNELS)} />
        <Section title="COMPANY INFORMATION">
          <CompanyCard {...company} />
        </Section>
        <Section title="SUPPORT CENTER">
          <Text variant="small" tone="sub">
            {"Pick a topic and we'll add it to your message below."}
          </Text>
          <FormLock busy={form.busy}>
            <HStack wrap gap={8} align="stretch">
              {SUPPORT_TOPICS.map(([icon, topic]) => (
                <Touchable key={topic} onPress={() => pickTopic(topic)} style={styles.tile}>
                  <Icon name={icon} size={20} color={primary} />
                  <Text
                    variant="label"
                    numberOfLines={2}
                    wrapLarge
                    maxFontSizeMultiplier={1.4}
                    style={shared.fill}
                  >
                    {topic}
                  </Text>
                </Touchable>
              ))}
            </HStack>
          </FormLock>
          <Text variant="caption" weight="600" style={[shared.centered, shared.accent]}>
            We typically respond within 2 business hours.
          </Text>
        </Section>
        <SocialChannels buttons={buttonsOf(buttons, SOCIAL_CHANNELS)} />
      </View>
      <Section title="SEND US A MESSAGE">
        <MessageForm form={form} />
      </Section>
      <Text variant="caption" tone="faint" style={shared.centered}>
        <Text>{'Managed by '}</Text>
        <Text weight="800" translate={false} style={shared.accent}>
          TVR
        </Text>
      </Text>
    </Screen>
  );
}

function DirectChannels({ buttons }: { buttons: ContactButton[] }) {
  const styles = useStyles(makeStyles);
  if (!buttons.length) return null;
  return (
    <Section title="WAYS TO CONNECT">
      <HStack wrap gap={8}>
        {buttons.map(({ icon, color, label, link }, index) => (
          <Touchable
            key={index}
            onPress={() => void openLink(link)}
            style={[styles.tile, styles.channel]}
          >
            <View style={[styles.disc, { backgroundColor: color }]}>
              <Icon name={icon} size={17} color="#fff" />
            </View>
            <Text variant="label" numberOfLines={1} style={styles.shrink}>
              {label}
            </Text>
          </Touchable>
        ))}
      </HStack>
    </Section>
  );
}

function SocialChannels({ buttons }: { buttons: ContactButton[] }) {
  const shared = useStyles(accountStyles);
  const styles = useStyles(makeStyles);
  if (!buttons.length) return null;
  return (
    <Section title="FOLLOW US">
      <HStack gap={10}>
        {buttons.map(({ icon, color, label, link }, index) => (
          <IconButton
            key={index}
            icon={icon}
            label={label}
            color="#fff"
            onPress={() => void openLink(link)}
            style={[styles.social, { backgroundColor: color }]}
          />
        ))}
        <Text variant="small" tone="sub" style={shared.fill}>
          Stay updated with our latest collections & offers.
        </Text>
      </HStack>
    </Section>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    content: { gap: SECTION_GAP },
    tile: {
      flexGrow: 1,
      flexBasis: '45%',
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      minHeight: 56,
      paddingHorizontal: 12,
      paddingVertical: 8,
      borderRadius: t.radii.md,
      borderWidth: t.borderWidth,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    channel: { flexBasis: 'auto', maxWidth: '100%' },
    shrink: { flexShrink: 1 },
    disc: {
      width: 32,
      height: 32,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 16,
    },
    social: { borderRadius: 24 },
  });
