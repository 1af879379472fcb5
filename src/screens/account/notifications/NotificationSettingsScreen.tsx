import { StyleSheet } from 'react-native';

import { asRecord } from '@/net/reading';
import type { ApiResult } from '@/net/result';
import { api } from '@/net/storefront';
import { statusOf } from '@/net/storefront/core';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { ensureSuccess } from '@/ui/data/succeeded';
import { unwrap } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';
import { useWrite } from '@/ui/data/useWrite';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { FormLock } from '@/ui/forms/FormLock';
import { FormMessage } from '@/ui/forms/FormMessage';
import { Screen } from '@/ui/layout/Screen';
import { useBackOrMain } from '@/ui/navigation/useBackOrMain';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { ConsentCard, PushRegistrationCard } from './DeviceSettings';
import { ReminderCard } from './ReminderCard';
import { latestWith, readPrefList, type NotifyPref } from './reminders';
import { SuccessLine } from '../kit/blocks';
import { FORM_WIDTH } from '../kit/styles';
import { useBriefly } from '../kit/useBriefly';

const UNAVAILABLE = 'Reminder settings are not available';
const NOT_OFFERED =
  'This store does not offer timed reminders yet. You can still turn on notifications for this device below.';
const MESSAGE_MS = 2600;

function readPrefs(response: ApiResult<'prefs'>) {
  ensureSuccess(response.success === true, response, NOT_OFFERED);
  return readPrefList(response.prefs);
}

async function savePrefs(prefs: NotifyPref[]) {
  const latest = await unwrap(api.notifyPrefs(), readPrefs);
  const response = await api.notifyPrefsSave({ prefs: latestWith(latest, prefs) });
  ensureSuccess(Array.isArray(response.prefs), response, 'Could not save — please try again.');
  return readPrefList(response.prefs);
}

export function NotificationSettingsScreen() {
  const {
    data: prefs,
    error,
    errorResponse,
    reload,
    setData,
  } = useLoad(api.notifyPrefs, [], readPrefs, {
    fallbackMessage: NOT_OFFERED,
    refreshOnReturn: false,
  });
  const [outcome, showOutcome] = useBriefly<'saved' | 'failed'>(MESSAGE_MS);
  const save = useWrite(savePrefs, { onDone: (saved) => setData(() => saved) });
  const submit = async () => showOutcome((await save.run(prefs ?? [])) ? 'saved' : 'failed');
  const change = (type: string, fields: Partial<NotifyPref>) =>
    setData((all) => all.map((pref) => (pref.type === type ? { ...pref, ...fields } : pref)));
  const isNotOffered = statusOf(asRecord(errorResponse)) === 404;

  const footer = (
    <View style={styles.footer}>
      <FormMessage text={(outcome === 'failed' && save.error) || ''} />
      {outcome === 'saved' ? <SuccessLine text="Saved." /> : null}
      {/* Saving without the loaded list would wipe the server's. */}
      <ActionButton title="Save settings" disabled={!prefs} onPress={submit} />
    </View>
  );
  return (
    <Screen
      title="Notifications"
      subtitle="When each reminder should arrive"
      onBack={useBackOrMain()}
      footer={footer}
      dismissKeyboardOnDrag
      width={FORM_WIDTH}
      style={styles.content}
    >
      {error ? (
        <FeedbackState
          card
          error
          title={UNAVAILABLE}
          message={isNotOffered ? NOT_OFFERED : error}
          onRetry={reload}
        />
      ) : !prefs ? (
        <FeedbackState loading />
      ) : prefs.length ? (
        <FormLock busy={save.busy}>
          {prefs.map((pref) => (
            <ReminderCard
              key={pref.type}
              pref={pref}
              onChange={(fields) => change(pref.type, fields)}
            />
          ))}
        </FormLock>
      ) : (
        <FeedbackState
          card
          icon="alarm-outline"
          title="Nothing to set yet"
          message="Reminder types will appear here once this store starts sending them."
        />
      )}
      <PushRegistrationCard />
      <ConsentCard />
      <Text variant="caption" tone="faint">
        <Text>
          Warnings are sent by the server every minute, so they arrive even when the app is closed.
        </Text>
        <Text>
          {
            ' Anything already scheduled keeps its original timing; new items follow these settings.'
          }
        </Text>
      </Text>
    </Screen>
  );
}

const styles = StyleSheet.create({ content: { gap: 12 }, footer: { gap: 8 } });
