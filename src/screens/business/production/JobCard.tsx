import { StyleSheet } from 'react-native';

import { joined } from '@/lib/text';
import { Fill, HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

import { isLate, type ProductionJob } from './production';
import { Pill, Section } from '../kit/blocks';
import { Detail, RowLink, RowTitle, Thumb } from '../kit/controls';
import { dmy } from '../kit/figures';
import { TINT } from '../kit/tints';

interface JobCardProps {
  job: ProductionJob;
  onOpen: () => void;
  onOpenOrder: (po: string) => void;
}

export function JobCard({ job, onOpen, onOpenOrder }: JobCardProps) {
  const { design, job_no, status, po_no, due_date } = job;
  return (
    <Section>
      <Touchable onPress={onOpen}>
        <HStack gap={12}>
          <Thumb image={job.photos[0] ?? ''} size={56} icon="construct-outline" />
          <Fill gap={2}>
            <HStack wrap gap={8}>
              <Fill gap={2}>
                <RowTitle>{design || job_no}</RowTitle>
              </Fill>
              {status ? <Pill text={status} /> : null}
            </HStack>
            <Detail>{joined(job.category, job.karat, job.color, `Job ${job_no}`)}</Detail>
          </Fill>
        </HStack>
      </Touchable>
      <HStack wrap gap={12} style={styles.footer}>
        {po_no ? <OrderLink po={po_no} onPress={onOpenOrder} /> : null}
        <Touchable onPress={onOpen} style={styles.stage}>
          <Text variant="label" numberOfLines={1}>
            {job.stage || '—'}
          </Text>
          {!due_date ? null : isLate(job) ? (
            <Detail tint={TINT.red} weight="700">{`${-job.due_in_days}d late`}</Detail>
          ) : (
            <Detail>{`due ${dmy(due_date)}`}</Detail>
          )}
        </Touchable>
      </HStack>
    </Section>
  );
}

export const OrderLink = ({ po, onPress }: { po: string; onPress: (po: string) => void }) => (
  <RowLink title={`PO ${po}`} icon="open-outline" onPress={() => onPress(po)} />
);

const styles = StyleSheet.create({
  footer: { marginTop: 6, marginBottom: -6 },
  stage: {
    flex: 1,
    minHeight: 32,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 8,
  },
});
