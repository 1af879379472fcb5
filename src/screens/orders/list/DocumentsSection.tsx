import { StyleSheet } from 'react-native';

import { useConfig, useCurrency } from '@/context/app';
import { useAccent, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { useLargeText } from '@/ui/displayPrefs';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { Icon } from '@/ui/Icon';
import { Badge } from '@/ui/layout/Badge';
import { FirstRows } from '@/ui/layout/BelowFold';
import { Card, SectionTitle } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { IconTile } from '@/ui/layout/IconTile';
import { StatusPill } from '@/ui/layout/StatusPill';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { documentAmount, statusColor, type CounterDocument } from './documents';
import { STAGE_STYLES } from '../status';

interface DocumentsSectionProps {
  documents: readonly CounterDocument[];
  error: string | null;
  onRetry: () => Promise<void>;
}

export function DocumentsSection({ documents, error, onRetry }: DocumentsSectionProps) {
  if (error) {
    return (
      <FeedbackState
        error
        icon="documents-outline"
        title="Could not load the documents"
        message={error}
        onRetry={onRetry}
      />
    );
  }
  if (!documents.length) return null;
  return (
    <View style={styles.section}>
      <HStack gap={8}>
        <SectionTitle icon="documents-outline" title="Quotations & Orders" style={styles.fill} />
        <Badge text={String(documents.length)} style={styles.count} />
      </HStack>
      <FirstRows name="Quotations & Orders" rows={documents}>
        {(doc) => <DocCard key={doc.id} doc={doc} />}
      </FirstRows>
    </View>
  );
}

function DocCard({ doc }: { doc: CounterDocument }) {
  const nav = useNav();
  const { faint } = useTheme();
  const { money } = useCurrency();
  const baseCurrency = useConfig().store?.store.base_currency ?? '';
  const { bg, fg } = statusColor(doc.status, legible(useAccent().deep, STAGE_STYLES[0].bg));
  const isLarge = useLargeText();
  const amount = (
    <View style={isLarge ? styles.amountBelow : styles.amount}>
      <Text variant="label" weight="700" translate={false}>
        {documentAmount(doc, baseCurrency, money)}
      </Text>
      <StatusPill text={doc.status.toUpperCase()} bg={bg} fg={fg} style={styles.pill} />
    </View>
  );
  return (
    <Touchable onPress={() => nav?.navigate('ExhibitionDoc', { id: doc.id })}>
      <Card>
        <HStack gap={10}>
          <IconTile name={doc.icon} />
          <View style={styles.fill}>
            <Text variant="body" weight="700" numberOfLines={1} translate={false}>
              {doc.number}
            </Text>
            <Text variant="caption" tone="sub" numberOfLines={2} translate={false}>
              {`${doc.typeLabel} · ${doc.customer}`}
            </Text>
            {isLarge ? amount : null}
          </View>
          {isLarge ? null : amount}
          <Icon name="chevron-forward" size={16} color={faint} />
        </HStack>
      </Card>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  section: { gap: 8, marginBottom: 8 },
  fill: { flex: 1 },
  count: { alignSelf: 'center' },
  amount: { maxWidth: '40%', alignItems: 'flex-end', gap: 4 },
  amountBelow: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 8,
    marginTop: 4,
  },
  pill: { alignSelf: 'flex-end' },
});
