/*
 * Turns the table of business pages and a fixed set of account destinations into links with press
 * handlers, and draws such links as a titled card. The two hooks build the links and `MenuGroup`
 * renders them. The account menu and the hub use the same links and differ in which they pick and
 * in the `detailed` layout.
 */
import { StyleSheet } from 'react-native';

import { useConfig } from '@/context/app';
import type { BizContext } from '@/context/portal/bizContext';
import type { IconName } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { MenuRow } from '@/ui/layout/MenuRow';
import { Reveal } from '@/ui/motion/Reveal';
import { useNav } from '@/ui/navigation/nav';
import { useTabSwitch } from '@/ui/navigation/tabSwitch';
import { Text } from '@/ui/Text';

import { BIZ_GROUPS, BIZ_PAGES, pageAllowed } from './bizPages';

export interface MenuLink {
  icon: IconName;
  label: string;
  /**
   * Drawn just in the detailed layout.
   */
  sub?: string;
  onPress: () => unknown;
}

/** The business screens that this user may open, flat and in their groups. */
export function usePageLinks(context: BizContext | null) {
  const { feat } = useConfig();
  const nav = useNav();
  // This runs on each render, so the list follows the context: while that is null more pages may
  // pass, and some can disappear once it arrives.
  const pages = BIZ_PAGES.filter((page) => pageAllowed(page, context, feat)).map((page) => ({
    ...page,
    // The pages that share a route, such as the document lists, are told apart by their params.
    // Without a navigator, a press does nothing.
    onPress: () => nav?.navigate(page.route, page.params ?? {}),
  }));
  // The order of the groups comes from `BIZ_GROUPS`, the order within a group from `BIZ_PAGES`. A
  // group stays in the list even if it has no links.
  const groups = BIZ_GROUPS.map((title) => ({
    title,
    links: pages.filter(({ group }) => group === title),
  }));
  return { pages, groups };
}
/**
 * Keeps the fields of the page entry, so that a link can still be found by its `key`.
 */
export type PageLink = ReturnType<typeof usePageLinks>['pages'][number];

/**
 * Returns the links whatever the switches say; the caller picks those to show. `satisfies` checks
 * each entry but keeps the exact names, so a caller can't take a link that doesn't exist.
 */
export function useAccountLinks() {
  const nav = useNav();
  const switchTab = useTabSwitch();
  return {
    wishlist: {
      icon: 'heart-outline',
      label: 'My wishlist',
      sub: 'Pieces you saved',
      // The wishlist is a tab, so this switches tabs, whereas the other links open a screen.
      onPress: () => switchTab('wishlist'),
    },
    forYou: {
      icon: 'sparkles-outline',
      label: 'For you ✨',
      sub: 'Pieces we picked for you',
      onPress: () => nav?.navigate('ForYou'),
    },
    addresses: {
      icon: 'location-outline',
      label: 'Address book',
      sub: 'Delivery addresses',
      onPress: () => nav?.navigate('Addresses'),
    },
    notifications: {
      icon: 'notifications-outline',
      label: 'Notifications',
      sub: 'Updates on your orders and quotations',
      onPress: () => nav?.navigate('Notifications'),
    },
    profile: {
      icon: 'shield-checkmark-outline',
      label: 'Profile & security',
      sub: 'Details, password, sign-ins',
      onPress: () => nav?.navigate('BizProfile'),
    },
  } satisfies Record<string, MenuLink>;
}

interface MenuGroupProps {
  title: string;
  links: readonly MenuLink[];
  /**
   * The group's position on the screen, handed to `Reveal`.
   */
  index: number;
  /** The hub's layout: an overline title, and a description below each label. */
  detailed?: boolean;
}

/**
 * Draws nothing for an empty list, so callers needn't check first. The label is also the React key
 * of its row, so two links in one group must not have the same label.
 */
export function MenuGroup({ title, links, index, detailed }: MenuGroupProps) {
  if (!links.length) return null;
  return (
    <Reveal index={index}>
      <Text
        accessibilityRole="header"
        aria-level={2}
        variant={detailed ? 'overline' : 'label'}
        tone={detailed ? 'primary' : 'sub'}
        weight="700"
        style={styles.title}
      >
        {title}
      </Text>
      <Card style={styles.card}>
        {links.map(({ icon, label, sub, onPress }, row) => (
          <MenuRow
            key={label}
            icon={icon}
            label={label}
            sub={detailed ? sub : undefined}
            onPress={onPress}
            last={row === links.length - 1}
          />
        ))}
      </Card>
    </Reveal>
  );
}

const styles = StyleSheet.create({
  title: { marginTop: 6, marginBottom: 8, marginLeft: 4 },
  card: { paddingVertical: 0 },
});
