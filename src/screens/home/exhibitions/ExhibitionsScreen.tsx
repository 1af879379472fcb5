/*
 * Loads the fairs once and shows them as cards under two chips, one for upcoming and one for past
 * fairs. The response goes through readExhibitions, which splits it into two lists, and the chosen
 * chip decides which list is drawn. A set load state takes the place of the cards, with a retry
 * that reloads.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { api } from '@/net/storefront';
import { useTheme } from '@/theme/current';
import { useLoad } from '@/ui/data/useLoad';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { Chips } from '@/ui/forms/Chip';
import { Icon } from '@/ui/Icon';
import { Screen } from '@/ui/layout/Screen';
import { useBackOrTab } from '@/ui/navigation/tabSwitch';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { EventCard } from './EventCard';
import { readExhibitions } from './events';

/**
 * These values are also the field names of the loaded data and the word in the empty-list message,
 * so renaming one affects all three uses.
 */
type When = 'upcoming' | 'past';

/** The trade fairs at which customers can meet the firm. */
export function ExhibitionsScreen() {
  const { gold } = useTheme();
  // While state is set, data may be absent, so the chip counts read it with `?.`; the list reads
  // data[when] directly because that branch runs only once state is empty.
  const { data, state, reload } = useLoad(() => api.exhibitions(), [], readExhibitions);
  const [when, setWhen] = useState<When>('upcoming');
  return (
    <Screen
      title="Exhibitions"
      subtitle="Meet us in person"
      onBack={useBackOrTab('home')}
      style={styles.content}
    >
      <Chips<When>
        items={[
          ['upcoming', 'Upcoming', data?.upcoming.length || null],
          ['past', 'Past', data?.past.length || null],
        ]}
        value={when}
        onChange={setWhen}
      />
      {state ? (
        <FeedbackState state={state} onRetry={reload} />
      ) : data[when].length ? (
        data[when].map((event, index) => (
          <EventCard key={when + index} event={event} upcoming={when === 'upcoming'} />
        ))
      ) : (
        <View style={styles.empty}>
          <Icon set="material" name="calendar-blank-outline" size={40} color={gold} />
          <Text variant="body" tone="sub">{`No ${when} exhibitions right now.`}</Text>
        </View>
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({
  content: { gap: 14 },
  empty: { alignItems: 'center', gap: 10, paddingVertical: 56 },
});
