import { StyleSheet } from 'react-native';

import { Chip } from '@/ui/forms/Chip';
import { Field } from '@/ui/forms/Field';
import { SwitchRow } from '@/ui/forms/SwitchRow';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { LEAD_PRESETS, leadLabel, prefSummary, typedLead, type NotifyPref } from './reminders';

interface ReminderCardProps {
  pref: NotifyPref;
  onChange: (fields: Partial<NotifyPref>) => void;
}

export function ReminderCard({ pref, onChange }: ReminderCardProps) {
  return (
    <Card style={styles.card}>
      <SwitchRow
        label={pref.label}
        sub={prefSummary(pref)}
        value={pref.enabled}
        onChange={(enabled) => onChange({ enabled })}
      />
      {pref.enabled ? (
        <View style={styles.lead}>
          <HStack wrap gap={6}>
            {LEAD_PRESETS.map((minutes) => (
              <View key={minutes} style={styles.preset}>
                <Chip
                  label={leadLabel(minutes)}
                  active={minutes === pref.lead_minutes}
                  onPress={() => onChange({ lead_minutes: minutes })}
                />
              </View>
            ))}
          </HStack>
          <HStack gap={12}>
            <Text variant="label" tone="sub" style={styles.label}>
              Custom (minutes)
            </Text>
            <View style={styles.minutes}>
              <Field
                accessibilityLabel="Custom (minutes)"
                keyboardType="number-pad"
                selectTextOnFocus
                value={String(pref.lead_minutes)}
                onChangeText={(text) => onChange({ lead_minutes: typedLead(text) })}
                style={styles.input}
              />
            </View>
          </HStack>
        </View>
      ) : null}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { paddingVertical: 2 },
  lead: { gap: 10, paddingBottom: 12 },
  preset: { flexGrow: 1, flexBasis: 84 },
  label: { flex: 1 },
  minutes: { width: 104 },
  input: { textAlign: 'center' },
});
