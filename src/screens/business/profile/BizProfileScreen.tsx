import { useSession } from '@/context/app';
import { wl } from '@/net/portal';
import { useLoad } from '@/ui/data/useLoad';
import { InlineError } from '@/ui/feedback/InlineError';
import { MenuRow } from '@/ui/layout/MenuRow';
import { useNav } from '@/ui/navigation/nav';

import { ContactDetails, useChangeRequest } from './ContactDetails';
import { readProfile, type BusinessProfile } from './profile';
import { BizPage } from '../kit/BizPage';
import { KV, Pill, Section } from '../kit/blocks';
import { dmy } from '../kit/figures';
import { TINT } from '../kit/tints';

const LOGIN_LINKS = [
  ['EditProfile', 'person-outline', 'Edit my details', 'Name, phone, photo'],
  ['ChangePassword', 'key-outline', 'Change password', 'Keep your account safe'],
  ['LoginHistory', 'time-outline', 'Sign-in history', 'Where your account was used'],
  ['Addresses', 'location-outline', 'Address book', 'Delivery addresses'],
  [
    'NotificationSettings',
    'notifications-outline',
    'Notification settings',
    'What we tell you about',
  ],
] as const;

export function BizProfileScreen() {
  const nav = useNav();
  const { user } = useSession();
  const { data, reload } = useLoad(() => wl('business-profile').then(readProfile), [], undefined, {
    isFailed: ({ failure }) => failure !== undefined,
  });
  const request = useChangeRequest(reload);
  return (
    <BizPage
      title="Profile & security"
      subtitle={user?.email || user?.name}
      translateSubtitle={false}
      loading={!data}
      onRefresh={reload}
    >
      <Section title="Your login">
        {LOGIN_LINKS.map(([route, icon, label, sub], index) => (
          <MenuRow
            key={route}
            icon={icon}
            label={label}
            sub={sub}
            last={index === LOGIN_LINKS.length - 1}
            onPress={() => nav?.navigate(route)}
          />
        ))}
      </Section>
      {data?.failure ? (
        <Section title="Business details unavailable" index={1}>
          <InlineError message={data.failure} action="Try again" onAction={reload} />
        </Section>
      ) : null}
      {data?.business ? (
        <>
          <BusinessAccount {...data.business} />
          <ContactDetails business={data.business} request={request} />
        </>
      ) : null}
    </BizPage>
  );
}

function BusinessAccount({
  pendingUpdates,
  kycVerified,
  terms,
  activity,
  ...ledger
}: BusinessProfile) {
  return (
    <Section
      title="Business account"
      right={
        pendingUpdates ? <Pill text={`${pendingUpdates} change pending`} tint={TINT.amber} /> : null
      }
      index={1}
    >
      <KV k="Company" v={ledger.name} strong />
      <KV k="Customer code" v={ledger.customer_code} />
      <KV k="With us since" v={dmy(ledger.since)} />
      <KV
        k="KYC"
        v={kycVerified ? 'Verified' : 'Not verified'}
        tint={kycVerified ? TINT.green : TINT.amber}
        translate
      />
      <KV k="Currency" v={terms.currency} />
      <KV
        k="Payment terms"
        v={terms.payment_days ? `${terms.payment_days} days` : null}
        translate
      />
      <KV k="Sales contact" v={terms.salesman} />
      <KV k="Certificates" v={terms.certificate_company} />
      {activity ? (
        <>
          <KV k="Invoices" v={activity.invoices} />
          <KV
            k="First / last invoice"
            v={`${dmy(activity.first_invoice)} – ${dmy(activity.last_invoice)}`}
          />
        </>
      ) : null}
    </Section>
  );
}
