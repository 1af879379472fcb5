/*
 * Lists the app's users with a search field, below a strip of their groups, and opens an editor
 * for either. One `useUserAccess` call owns the data and the open drafts, and the same `access`
 * object goes to both editors, so they work on shared state. Pressing a row, a chip or an add
 * button puts a user or group into `access`, which mounts the matching editor; it unmounts when
 * that value is cleared.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { depthStyles, facet, glow } from '@/theme/depth';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { InlineError } from '@/ui/feedback/InlineError';
import { SearchField } from '@/ui/forms/Field';
import { Gradient } from '@/ui/Gradient';
import { Icon } from '@/ui/Icon';
import { Badge } from '@/ui/layout/Badge';
import { HStack } from '@/ui/layout/HStack';
import { useBottomPadding } from '@/ui/layout/insets';
import { Screen, SCREEN_MARGIN } from '@/ui/layout/Screen';
import { List } from '@/ui/lists/List';
import { useBackOrMain } from '@/ui/navigation/useBackOrMain';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import {
  NEW_GROUP,
  NEW_USER,
  searchUsers,
  userSummary,
  type AppUser,
  type AppUserGroup,
} from './access';
import { GroupDialog } from './GroupDialog';
import { UserEditor } from './UserEditor';
import { useUserAccess } from './useUserAccess';
import { Section } from '../kit/Section';

/**
 * Marks an admin twice in a row, on the initial's tile and on the badge.
 */
const ADMIN_COLOUR = '#b45309';

export function UserAccessScreen() {
  // Call this hook once here and pass the result down. A second call in an editor could give it
  // separate state.
  const access = useUserAccess();
  const { users, groups, user, group } = access;
  const styles = useStyles(makeStyles);
  const bottom = useBottomPadding();
  const [query, setQuery] = useState('');
  // One message stands for both lists, and the users' error wins when both failed. Once users are
  // loaded it appears above the list, which stays usable; before that it fills the empty list.
  const error = users.error ?? groups.error;
  // `NEW_USER` goes through the same `openUser` as an existing row, so creating and editing share
  // one editor.
  const addUser = (
    <ActionButton
      title="User"
      icon="person-add-outline"
      onPress={() => access.openUser(NEW_USER)}
      style={styles.add}
    />
  );
  // `useBackOrMain` is a hook called inside this JSX, so no early return may be put above it. The
  // empty list checks for data first: loaded users without a match give "No users found", then an
  // error is shown, and only when there is neither does it show loading. Rows without an id fall
  // back to their index as key.
  return (
    <Screen
      title="User Access"
      subtitle="Assign features & screens per user"
      right={addUser}
      scroll={false}
      onBack={useBackOrMain()}
    >
      <View style={styles.top}>
        <Section
          title="GROUPS"
          action={{ title: '+ New group', onPress: () => access.editGroup(NEW_GROUP) }}
        >
          {groups.data ? <GroupStrip groups={groups.data} onPress={access.editGroup} /> : null}
        </Section>
        <SearchField
          placeholder="Search name, email or group…"
          value={query}
          onChangeText={setQuery}
        />
        {error && users.data ? (
          <InlineError message={error} action="Retry" onAction={access.reloadLists} />
        ) : null}
      </View>
      <List
        data={searchUsers(users.data ?? [], query)}
        keyExtractor={({ id }, index) => String(id ?? `row${index}`)}
        renderItem={({ item }) => <UserRow user={item} onPress={() => access.openUser(item)} />}
        ListEmptyComponent={
          users.data ? (
            <FeedbackState icon="people-outline" title="No users found" />
          ) : error ? (
            <FeedbackState error message={error} onRetry={access.reloadLists} />
          ) : (
            <FeedbackState loading />
          )
        }
        contentContainerStyle={{
          paddingHorizontal: SCREEN_MARGIN,
          paddingTop: 4,
          paddingBottom: bottom + 24,
        }}
      />
      {user ? <UserEditor user={user} access={access} /> : null}
      {group ? <GroupDialog group={group} access={access} /> : null}
    </Screen>
  );
}

interface GroupStripProps {
  groups: AppUserGroup[];
  onPress: (group: AppUserGroup) => void;
}

/**
 * Rendered only once the groups have loaded, so an empty array really means that there are none,
 * and the hint can't flash up during loading.
 */
function GroupStrip({ groups, onPress }: GroupStripProps) {
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  if (!groups.length) {
    return (
      <Text variant="small" tone="sub">
        No groups yet — everyone sees everything until you make one.
      </Text>
    );
  }
  // A chip shows the group's name and the number of screens it opens. Names are typed by people,
  // so they are excluded from translation.
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
      contentContainerStyle={styles.chips}
    >
      {groups.map((group, index) => (
        <Touchable
          key={group.id ?? `row${index}`}
          onPress={() => onPress(group)}
          style={styles.chip}
        >
          <Icon name="people-outline" size={16} color={primary} />
          <Text
            variant="label"
            weight="700"
            translate={false}
            numberOfLines={1}
            style={styles.shrink}
          >
            {group.name}
          </Text>
          <Text variant="caption" tone="sub">
            {group.screens.length}
          </Text>
        </Touchable>
      ))}
    </ScrollView>
  );
}

function UserRow({ user, onPress }: { user: AppUser; onPress: () => void }) {
  const theme = useTheme();
  const depth = useStyles(depthStyles);
  const styles = useStyles(makeStyles);
  // Admins get the fixed colour in any theme; other users get the primary colour that
  // `lightCardTheme` derives from the current one.
  const colour = user.is_admin ? ADMIN_COLOUR : lightCardTheme(theme).primary;
  // Destructuring a string takes its first whole character, even one made of two code units. "
  // anna" gives "A"; a name that is blank after trimming gives nothing, so the default "?" is
  // used.
  const [initial = '?'] = user.name.trim().toUpperCase();
  return (
    <Touchable activeOpacity={0.85} onPress={onPress} style={depth.row}>
      <Gradient aria-hidden colors={facet(colour)} style={[depth.tile, glow(colour)]}>
        <Text variant="subheading" translate={false} style={styles.initial}>
          {initial}
        </Text>
      </Gradient>
      <View style={styles.names}>
        <HStack gap={6}>
          <Text
            variant="body"
            weight="700"
            translate={false}
            numberOfLines={1}
            style={styles.shrink}
          >
            {user.name}
          </Text>
          {user.is_admin ? <Badge text="ADMIN" color={ADMIN_COLOUR} /> : null}
        </HStack>
        <Text variant="caption" tone="sub" translate={false} numberOfLines={2}>
          {userSummary(user)}
        </Text>
      </View>
      <Icon name="chevron-forward" size={17} color={theme.faint} />
    </Touchable>
  );
}

/**
 * `strip` cancels the screen margin that `chips` adds back as padding: chips start in line with
 * the rest but scroll to the screen's edge. The chip's radius of 24 is half its minimum height of
 * 48, which makes the ends round. `minWidth: 0` lets the names column become narrower than its
 * text, so long names are cut off instead of pushing the chevron out.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    add: { gap: 6, marginRight: 8, paddingHorizontal: 12 },
    top: { gap: 12, paddingHorizontal: SCREEN_MARGIN, paddingVertical: 8 },
    strip: { marginHorizontal: -SCREEN_MARGIN },
    chips: { gap: 8, paddingHorizontal: SCREEN_MARGIN },
    chip: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 7,
      maxWidth: 220,
      minHeight: 48,
      paddingHorizontal: 14,
      borderRadius: 24,
      borderWidth: t.borderWidth,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    shrink: { flexShrink: 1 },
    initial: { color: '#fff' },
    names: { flex: 1, minWidth: 0, marginHorizontal: 12 },
  });
