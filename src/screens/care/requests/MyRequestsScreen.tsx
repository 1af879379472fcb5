/*
 * Lets a customer send a request to the showroom and see earlier ones with their answers. The
 * account summary and the request list load separately, so the list can show a failure while the
 * form stays on screen. One reload refreshes both; it is shared by the live updates, the retry
 * actions and the form, which calls it after a request is sent.
 */
import { StyleSheet } from 'react-native';

import { asList } from '@/net/reading';
import { api } from '@/net/storefront';
import { useTheme } from '@/theme/current';
import { useCustomerLive } from '@/ui/data/useCustomerLive';
import { useLoad } from '@/ui/data/useLoad';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { InlineError } from '@/ui/feedback/InlineError';
import { Icon } from '@/ui/Icon';
import { Card, SectionTitle } from '@/ui/layout/Card';
import { Screen } from '@/ui/layout/Screen';
import { useNav } from '@/ui/navigation/nav';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

import { outstandingLine, readPrefill, readRequest, summaryLine } from './request';
import { RequestCard } from './RequestCard';
import { RequestForm } from './RequestForm';
import { readMyStatus, type MyStatus } from '../myStatus';

export function MyRequestsScreen(params: ScreenProps<'MyRequests'>) {
  // A failed summary is not reported here: without data its card is left out.
  const status = useLoad(() => api.myStatus(), [], readMyStatus);
  const list = useLoad(
    () => api.myRequests(),
    [],
    ({ requests }) => asList(requests, readRequest),
  );
  const reload = () => Promise.all([list.reload(), status.reload()]);
  useCustomerLive(reload);

  // list.state replaces the list with a full notice, whereas list.error appears above rows that
  // are still shown. The "Nothing yet" text needs an empty list without an error, so a failure is
  // not mistaken for having asked nothing.
  return (
    <Screen
      title="Ask the showroom"
      subtitle="Rates, quotations, appointments — just ask"
      style={styles.content}
    >
      {status.data ? <Summary status={status.data} /> : null}
      <SectionTitle title="What is this about?" />
      <RequestForm prefill={readPrefill(params)} reload={reload} />

      <SectionTitle title="What you have asked" style={styles.history} />
      {list.state ? (
        <FeedbackState state={list.state} onRetry={reload} />
      ) : (
        <>
          <InlineError message={list.error} action="Retry" onAction={reload} />
          {list.data.map((request, index) => (
            <RequestCard key={request.id || `#${index}`} request={request} />
          ))}
          {list.data.length === 0 && !list.error ? (
            <Text variant="small" tone="sub">
              Nothing yet. Ask above — the answer lands here.
            </Text>
          ) : null}
        </>
      )}
    </Screen>
  );
}

function Summary({ status }: { status: MyStatus }) {
  const nav = useNav();
  const theme = useTheme();
  const { name } = status.customer;
  // Empty when the money is missing or its total unknown, and the row to MyOutstanding then
  // disappears; a total of 0 still gives a line.
  const outstanding = outstandingLine(status);
  return (
    <Card style={styles.summary}>
      <Text variant="subheading" translate={!name}>
        {name || 'You'}
      </Text>
      <Text variant="small" tone="sub">
        {summaryLine(status)}
      </Text>
      {outstanding ? (
        <Touchable
          onPress={() => nav?.navigate('MyOutstanding')}
          style={[styles.outstanding, { borderColor: theme.line }]}
        >
          <Text variant="label" tone="primary" weight="700" translate={false}>
            {outstanding}
          </Text>
          <Icon name="chevron-forward" size={16} color={theme.primary} />
        </Touchable>
      ) : null}
    </Card>
  );
}

/**
 * The bottom margin of −14 cancels the summary card's padding of 14, letting the row, at least 48
 * high, reach the card's lower edge.
 */
const styles = StyleSheet.create({
  content: { gap: 10 },
  history: { marginTop: 10 },
  summary: { gap: 2, padding: 14 },
  outstanding: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 48,
    marginTop: 10,
    marginBottom: -14,
    borderTopWidth: 1,
  },
});
