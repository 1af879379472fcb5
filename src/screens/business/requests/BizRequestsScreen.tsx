import { StyleSheet } from 'react-native';

import { featureOn, useBizContext } from '@/context/portal/bizContext';
import { getFromPortal, wl } from '@/net/portal';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { useLoad } from '@/ui/data/useLoad';
import { FormLock } from '@/ui/forms/FormLock';
import { Segmented } from '@/ui/forms/Segmented';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { readHolds, readOrderOptions, readRequests } from './lists';
import { CustomOrderForm, ReorderForm, RepairForm, ReturnForm } from './RequestForms';
import { Holds, OwnRequests } from './RequestLists';
import { useRequestForm } from './useRequestForm';
import { BizPage } from '../kit/BizPage';
import { EmptyLine, Section } from '../kit/blocks';
import { Field } from '../kit/formFields';
import { useBizLoad } from '../kit/useBizLoad';

const FORMS = {
  custom: CustomOrderForm,
  reorder: ReorderForm,
  repair: RepairForm,
  return: ReturnForm,
};

/** A dashboard that is switched off for the account is an empty list, not a failure. */
const loadOrders = () =>
  getFromPortal('dashboard').then((response) => (response.disabled ? {} : response));

export function BizRequestsScreen({ type }: ScreenProps<'BizRequests'>) {
  const [context] = useBizContext();
  const requests = useBizLoad(() => wl('enquiries'), [], readRequests);
  const holds = useLoad(() => getFromPortal('holds'), [], readHolds, {
    enabled: featureOn(context, 'hold'),
  });
  const orders = useLoad(loadOrders, [], readOrderOptions);
  const form = useRequestForm(type, context, () =>
    Promise.all([requests.reload(), holds.reload()]),
  );
  const { kind, progress } = form;
  const KindForm = kind && FORMS[kind.key];

  return (
    <BizPage
      {...requests.page}
      title="Requests"
      subtitle="Custom orders, re-orders, repairs and returns"
      onRefresh={() => Promise.all([requests.reload(), holds.reload(), orders.reload()])}
    >
      {kind && KindForm ? (
        <FormLock busy={!!progress}>
          <Segmented segments={form.kinds} value={kind.key} onChange={form.choose} />
          <Text variant="small" tone="sub" style={styles.description}>
            {kind.description}
          </Text>
          <Section>
            <View style={styles.form}>
              <KindForm form={form} orders={orders} />
              <Field
                multiline
                label="Note for our team (optional)"
                placeholder="Anything else we should know"
                {...form.bind('note')}
              />
              <ActionButton
                title={progress || `Send ${kind.label.toLowerCase()} request`}
                loading={!!progress}
                onPress={form.submit}
              />
              <Text variant="caption" tone="sub" style={styles.footnote}>
                Our team replies here and in your notifications.
              </Text>
            </View>
          </Section>
        </FormLock>
      ) : (
        <Section>
          <EmptyLine text="Requests are switched off for your account." />
        </Section>
      )}
      <Holds holds={(holds.error === null && holds.data) || []} />
      <OwnRequests rows={requests.data ?? []} />
    </BizPage>
  );
}

const styles = StyleSheet.create({
  description: { marginVertical: 10, textAlign: 'center' },
  form: { gap: 12 },
  footnote: { textAlign: 'center' },
});
