import { StyleSheet } from 'react-native';

import { openLink } from '@/platform/links';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { Group } from '@/ui/a11y/Group';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Icon, type IconName, type IconProps } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { useContentWidth } from '@/ui/lists/Rail';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { ExhibitionEvent } from './events';
import { Cover } from '../sections/Cover';
import { houseStyles } from '../sections/house';

export function EventCard({ event, upcoming }: { event: ExhibitionEvent; upcoming: boolean }) {
  const { gold, onPrimary } = useTheme();
  const styles = useStyles(makeStyles);
  const house = useStyles(houseStyles);
  const width = useContentWidth() - 2 * SCREEN_MARGIN;
  const { whatsAppUrl, emailUrl, directionsUrl, pageUrl } = event;
  return (
    <Group name={event.title} style={house.card}>
      <Cover
        image={event.image}
        width={width}
        height={160}
        icon="diamond-stone"
        iconSize={34}
        iconColor={gold}
      />
      {upcoming ? (
        <View style={styles.tag}>
          <Text variant="overline" tone="onPrimary">
            UPCOMING
          </Text>
        </View>
      ) : null}
      <View style={styles.body}>
        <Text accessibilityRole="header" aria-level={2} translate={false} style={styles.title}>
          {event.title}
        </Text>
        <Fact text={event.dates} icon={{ name: 'calendar-outline' }} />
        <Fact text={event.venue} icon={{ name: 'location-outline' }} />
        <Fact text={event.booth} icon={{ set: 'material', name: 'store-outline' }} />
        {whatsAppUrl || emailUrl || directionsUrl ? (
          <HStack wrap gap={6} style={styles.spaced}>
            <LinkButton label="WhatsApp" icon="logo-whatsapp" color="#1faa54" url={whatsAppUrl} />
            <LinkButton label="Email" icon="mail-outline" color={gold} url={emailUrl} />
            <LinkButton
              label="Directions"
              icon="navigate-outline"
              color={gold}
              url={directionsUrl}
            />
          </HStack>
        ) : null}
        {pageUrl ? (
          <ActionButton
            title="Visit Event"
            icon="open-outline"
            color={gold}
            textColor={onPrimary}
            onPress={() => void openLink(pageUrl)}
            style={styles.spaced}
          />
        ) : null}
      </View>
    </Group>
  );
}

function Fact({ text, icon }: { text: string; icon: IconProps }) {
  const { gold } = useTheme();
  const styles = useStyles(makeStyles);
  if (!text) return null;
  return (
    <HStack gap={8}>
      <Icon {...icon} size={15} color={gold} />
      <Text variant="small" tone="sub" translate={false} style={styles.fact}>
        {text}
      </Text>
    </HStack>
  );
}

interface LinkButtonProps {
  label: string;
  icon: IconName;
  color: string;
  url: string;
}

function LinkButton({ label, icon, color, url }: LinkButtonProps) {
  const styles = useStyles(makeStyles);
  if (!url) return null;
  return (
    <Touchable
      accessibilityLabel={label}
      hitSlop={2}
      onPress={() => void openLink(url)}
      style={styles.link}
    >
      <Icon name={icon} size={15} color={color} />
      <Text variant="caption" weight="700">
        {label}
      </Text>
    </Touchable>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    tag: {
      position: 'absolute',
      top: 12,
      left: 12,
      paddingHorizontal: 9,
      paddingVertical: 4,
      borderRadius: 8,
      backgroundColor: t.gold,
    },
    body: { padding: 14, gap: 6 },
    title: { color: t.ink, fontFamily: 'PlayfairDisplay_700Bold', fontSize: 18, lineHeight: 25 },
    fact: { flex: 1 },
    spaced: { marginTop: 4 },
    link: {
      flexGrow: 1,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 5,
      minHeight: 44,
      paddingHorizontal: 8,
      borderRadius: 12,
      borderWidth: t.borderWidth,
      borderColor: t.line,
    },
  });
