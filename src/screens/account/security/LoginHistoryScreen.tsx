import { StyleSheet } from 'react-native';

import { asList } from '@/net/reading';
import type { ApiResult } from '@/net/result';
import { api } from '@/net/storefront';
import { openWebLink } from '@/platform/links';
import { useStyles, useTheme } from '@/theme/current';
import { ensureSuccess } from '@/ui/data/succeeded';
import { Failure } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { InlineError } from '@/ui/feedback/InlineError';
import { Icon } from '@/ui/Icon';
import { Badge } from '@/ui/layout/Badge';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { IconTile } from '@/ui/layout/IconTile';
import { Screen } from '@/ui/layout/Screen';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { readLogin, type LoginActivityRow } from './logins';
import { Notice } from '../kit/blocks';
import { accountStyles } from '../kit/styles';

const NOT_LOADED = 'Login activity could not be loaded.';

const fetchLogins = () =>
  api.loginHistory().catch(() => {
    throw new Failure('Login activity could not be loaded. Check your connection and retry.');
  });

function readLogins(response: ApiResult<'rows'>) {
  ensureSuccess(response.success === true && Array.isArray(response.rows), response, NOT_LOADED);
  return asList(response.rows, readLogin);
}

export function LoginHistoryScreen() {
  const {
    data: logins,
    error,
    reload,
  } = useLoad(fetchLogins, [], readLogins, { fallbackMessage: NOT_LOADED });
  return (
    <Screen
      title="Login Activity"
      related="account"
      active="LoginHistory"
      onRefresh={reload}
      style={styles.content}
    >
      <Text variant="small" tone="sub">
        Recent sign-ins to your account, with the location captured at login.
      </Text>
      {error ? (
        <InlineError
          message={error}
          action="Retry"
          label="Retry login activity"
          onAction={reload}
        />
      ) : !logins ? (
        <FeedbackState loading />
      ) : logins.length ? null : (
        <Notice icon={{ name: 'time-outline' }} text="No login activity yet." />
      )}
      {logins?.map((login, index) => (
        <LoginCard key={index} {...login} />
      ))}
    </Screen>
  );
}

function LoginCard({ scope, method, time, device, position }: LoginActivityRow) {
  const { sub, primary } = useTheme();
  const shared = useStyles(accountStyles);
  return (
    <Card style={styles.card}>
      <IconTile name={scope.icon} color={scope.tint} size={42} />
      <View style={[shared.fill, styles.lines]}>
        <HStack wrap gap={8}>
          <Text variant="subheading">{scope.label}</Text>
          {method ? <Badge text={method} /> : null}
        </HStack>
        <Text variant="small" tone="sub" translate={false}>
          {time}
        </Text>
        <HStack gap={6}>
          <Icon name="hardware-chip-outline" size={14} color={sub} />
          <Text variant="caption" tone="sub" translate={false} style={shared.fill}>
            {device}
          </Text>
        </HStack>
        {position ? (
          <Touchable
            accessibilityLabel="Open login location on map"
            hitSlop={12}
            onPress={() => void openWebLink(position.link)}
            style={styles.position}
          >
            <Icon name="location" size={14} color={primary} />
            <Text
              variant="caption"
              tone="primary"
              weight="700"
              translate={false}
              style={styles.coordinates}
            >
              {position.text}
            </Text>
            <Icon name="open-outline" size={13} color={primary} />
          </Touchable>
        ) : (
          <Text variant="caption" tone="faint" style={styles.unshared}>
            Location not shared
          </Text>
        )}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  content: { gap: 10 },
  card: { flexDirection: 'row', gap: 12 },
  lines: { gap: 3 },
  position: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 6,
    minHeight: 24,
  },
  coordinates: { flexShrink: 1 },
  unshared: { fontStyle: 'italic' },
});
