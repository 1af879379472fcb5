/*
 * Gathers the staff components on one page for trying them out. The charts show at once, while the
 * stock and catalogue sections wait for an ERP token and the sign-in form stands in their place.
 * Rows loaded once are shared by both of those sections. The mail composer and toast host are
 * mounted beside the page for the sections that call on them.
 */
import { useState, useSyncExternalStore } from 'react';
import { StyleSheet } from 'react-native';

import { ERP_DEFAULT_CCODE } from '@/config';
import { actions } from '@/context/session/signIn';
import { MailComposer } from '@/documents/mail/MailComposer';
import { erpapi } from '@/net/erp';
import { getErpToken, onErpTokenChange } from '@/net/erp/core';
import { asList, asRecord } from '@/net/reading';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { useLoad } from '@/ui/data/useLoad';
import { useWrite } from '@/ui/data/useWrite';
import { Group } from '@/ui/dev/Group';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { Field } from '@/ui/forms/Field';
import { Screen } from '@/ui/layout/Screen';
import { ToastHost } from '@/ui/overlays/Toast';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { CatalogueSection } from './CatalogueSection';
import { ChartsSection } from './ChartsSection';
import { StockSection } from './StockSection';

/** The kits for the staff's screens, against the ERP server: `?dev=erp`. */
export function ErpKitScreen() {
  // Redraws when the token changes. The token is also the key of ServerSections, so a different
  // one remounts it and loads the rows again, which its empty dependency list alone would not do.
  const token = useSyncExternalStore(onErpTokenChange, getErpToken);
  return (
    <View role="main" style={styles.root}>
      <Screen title="ERP kits" style={styles.content}>
        <ChartsSection />
        {token ? <ServerSections key={token} /> : <SignIn />}
      </Screen>
      <MailComposer />
      <ToastHost />
    </View>
  );
}

function ServerSections() {
  const {
    data: rows,
    state,
    reload,
  } = useLoad(
    () => erpapi.erpJewelleryBrowse({ limit: 5 }),
    [],
    (response) => asList(response.rows, asRecord),
  );
  // While a state is reported, neither section is mounted, so both start with rows already loaded.
  if (state) return <FeedbackState state={state} onRetry={reload} />;
  return (
    <>
      <StockSection rows={rows} />
      <CatalogueSection rows={rows} />
    </>
  );
}

function SignIn() {
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');
  // Nothing here handles success: the form goes away when the token store reports a token. A
  // failure stays visible as the error text below the fields.
  const signIn = useWrite(() => actions.erpLogin(ERP_DEFAULT_CCODE, email, password));
  return (
    <Group title="Stock and catalogues need an ERP user">
      <Field placeholder="Email" autoCapitalize="none" value={email} onChangeText={setEmail} />
      <Field placeholder="Password" secureTextEntry value={password} onChangeText={setPassword} />
      {signIn.error ? <Text tone="danger">{signIn.error}</Text> : null}
      <ActionButton title="Sign in" onPress={() => signIn.run()} />
    </Group>
  );
}

/**
 * Groups sit side by side where the width allows and wrap onto new lines where it doesn't.
 */
const styles = StyleSheet.create({
  root: { flex: 1 },
  content: { flexDirection: 'row', flexWrap: 'wrap', alignContent: 'flex-start', gap: 32 },
});
