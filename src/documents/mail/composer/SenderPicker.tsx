import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useLanguage } from '@/context/app';
import { useStore } from '@/lib/store';
import { asText } from '@/net/reading';
import { useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { Icon } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { Composer } from './composerStore';
import { deviceAddress, type Sender } from './sender';
import { fromLine, type MailAccount } from '../accounts';

const WARNING = '#b45309';

export function SenderPicker({ composer }: { composer: Composer }) {
  const theme = useTheme();
  const { t } = useLanguage();
  const current = useStore(composer.sender);
  const { accounts, account, smtp } = current;
  const [open, setOpen] = useState(false);
  const name = account ? account.label || account.email : deviceAddress(smtp);
  const summary = (
    <>
      <Icon name="mail-outline" size={19} color={theme.primary} />
      {name ? (
        <AccountName name={name} address={account?.email} />
      ) : (
        <Text variant="body" tone="sub">
          No sender configured
        </Text>
      )}
    </>
  );
  const choose = (chosen: MailAccount) => {
    setOpen(false);
    composer.chooseAccount(chosen);
  };

  return (
    <>
      <Card style={styles.box}>
        {accounts.length > 1 ? (
          <Touchable
            accessibilityState={{ expanded: open }}
            onPress={() => setOpen(!open)}
            style={styles.row}
          >
            {summary}
            <Icon name={open ? 'chevron-up' : 'chevron-down'} size={18} color={theme.sub} />
          </Touchable>
        ) : (
          <View style={styles.row}>{summary}</View>
        )}
        {open ? (
          <View role="radiogroup" aria-label={t('mail_from')}>
            {accounts.map((each, index) => (
              <AccountRow
                key={index}
                account={each}
                checked={String(each.id) === String(account?.id)}
                onPress={() => choose(each)}
              />
            ))}
          </View>
        ) : null}
      </Card>
      <SenderNotice {...current} />
    </>
  );
}

interface AccountRowProps {
  account: MailAccount;
  checked: boolean;
  onPress: () => void;
}

function AccountRow({ account, checked, onPress }: AccountRowProps) {
  const theme = useTheme();
  return (
    <Touchable
      accessibilityRole="radio"
      accessibilityState={{ checked }}
      onPress={onPress}
      style={[styles.row, { borderTopWidth: theme.borderWidth, borderColor: theme.line }]}
    >
      <Icon
        name={checked ? 'radio-button-on' : 'radio-button-off'}
        size={19}
        color={checked ? theme.primary : theme.faint}
      />
      <AccountName name={account.label || account.email} address={fromLine(account)} />
    </Touchable>
  );
}

function AccountName({ name, address }: { name: string; address?: string }) {
  return (
    <View style={styles.names}>
      <Text variant="body" weight="600" translate={false} numberOfLines={1}>
        {name}
      </Text>
      {address && address !== name ? (
        <Text variant="caption" tone="sub" translate={false} numberOfLines={1}>
          {address}
        </Text>
      ) : null}
    </View>
  );
}

function SenderNotice({ account, source, smtp }: Sender) {
  const { bg } = useTheme();
  // Until the accounts have loaded, the warning would flash at those who have one.
  if (account || !source) return null;
  if (!asText(smtp.host)) {
    return (
      <Text variant="caption" style={{ color: legible(WARNING, bg) }}>
        No sending address is set up. Add one in the admin panel (Settings → E-mail accounts) —
        until then the phone’s own Mail app opens and the file cannot go with it.
      </Text>
    );
  }
  return source === 'none' ? (
    <Text variant="caption" tone="sub">
      This server has no admin e-mail accounts yet — sending through the SMTP set on this device.
    </Text>
  ) : null;
}

const styles = StyleSheet.create({
  box: { padding: 0 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 50,
    paddingHorizontal: 12,
    paddingVertical: 8,
  },
  names: { flex: 1, minWidth: 0 },
});
