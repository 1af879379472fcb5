/*
 * Draws one request as a card: its kind icon, subject and status badge, then the text, the time
 * and the showroom's answer. Apart from the subject, parts whose text is empty are left out, so a
 * request without an answer shows no answer box.
 */
import { StyleSheet } from 'react-native';

import { alpha } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { Badge } from '@/ui/layout/Badge';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { kindIcon, statusBadge, when, type CustomerRequest } from './request';
import { DONE } from '../tints';

export function RequestCard({ request }: { request: CustomerRequest }) {
  const theme = useTheme();
  const { kind, subject, body, status, created_at, answer, answered_at } = request;
  return (
    <Card style={styles.card}>
      <HStack gap={8} align="flex-start">
        <Icon name={kindIcon(kind)} size={18} color={theme.primary} />
        <Text variant="body" weight="700" translate={false} style={styles.subject}>
          {subject}
        </Text>
        {status ? <Badge {...statusBadge(status)} /> : null}
      </HStack>
      {body ? (
        <Text variant="small" translate={false}>
          {body}
        </Text>
      ) : null}
      <Time at={created_at} />
      {answer ? (
        <View style={styles.answer}>
          <Text variant="caption" tone="success" weight="700">
            Showroom’s answer
          </Text>
          <Text variant="small" translate={false}>
            {answer}
          </Text>
          <Time at={answered_at} />
        </View>
      ) : null}
    </Card>
  );
}

/**
 * An answer may come without a time; the line is then dropped instead of passing an empty string
 * to when.
 */
function Time({ at }: { at: string }) {
  if (!at) return null;
  return (
    <Text variant="caption" tone="sub" translate={false}>
      {when(at)}
    </Text>
  );
}

/**
 * Adding 33 to DONE makes an eight-digit hex colour with an alpha of 51/255, or 20%. This works
 * only while DONE is a six-digit hex value.
 */
const styles = StyleSheet.create({
  card: { gap: 6 },
  subject: { flex: 1 },
  answer: {
    gap: 3,
    marginTop: 2,
    padding: 10,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: `${DONE}33`,
    backgroundColor: alpha(DONE, 0.08),
  },
});
