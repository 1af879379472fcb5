import { ScrollView, StyleSheet } from 'react-native';

import { encodeComponent } from '@/lib/uri';
import { getFromPortal } from '@/net/portal';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { useLoad } from '@/ui/data/useLoad';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { InlineError } from '@/ui/feedback/InlineError';
import { Icon } from '@/ui/Icon';
import { Fill, HStack } from '@/ui/layout/HStack';
import { Sheet } from '@/ui/overlays/Sheet';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { OrderLink } from './JobCard';
import { isLate, readStages, type JobStage, type ProductionJob } from './production';
import { Block, EmptyLine, KV, Section } from '../kit/blocks';
import { Detail, Thumb } from '../kit/controls';
import { dmy } from '../kit/figures';
import { TINT } from '../kit/tints';

interface JobSheetProps {
  job: ProductionJob;
  visible: boolean;
  onClose: () => void;
  onOpenOrder: (po: string) => void;
}

export function JobSheet({ job, visible, onClose, onOpenOrder }: JobSheetProps) {
  const styles = useStyles(makeStyles);
  return (
    <Sheet
      visible={visible}
      title={job.design || job.job_no}
      closeLabel="Close production job"
      maxHeightRatio={0.85}
      onClose={onClose}
    >
      <HStack wrap style={styles.reference}>
        <Detail variant="small">{`Job ${job.job_no} · ${job.po_no ? '' : 'PO —'}`}</Detail>
        {job.po_no ? <OrderLink po={job.po_no} onPress={onOpenOrder} /> : null}
      </HStack>
      {job.photos.length ? (
        <Block>
          <ScrollView
            horizontal
            showsHorizontalScrollIndicator={false}
            contentContainerStyle={styles.photos}
          >
            {job.photos.map((photo, index) => (
              <Thumb key={index} image={photo} size={150} icon="construct-outline" />
            ))}
          </ScrollView>
        </Block>
      ) : null}
      <Section title="Details">
        <KV k="Category" v={job.category} />
        <KV k="Metal" v={`${job.karat} ${job.color}`.trim()} />
        <KV k="Size" v={job.size} />
        <KV k="Quantity" v={job.qty} />
        <KV k="Note" v={job.note} />
        <KV k="Ordered" v={dmy(job.order_date)} />
        <KV k="Due" v={dmy(job.due_date)} tint={isLate(job) ? TINT.red : undefined} />
        <KV k="Days in production" v={job.days_in_production} />
      </Section>
      <Section title="Stages">
        <Stages id={job.id} />
      </Section>
    </Sheet>
  );
}

const STAGES_FAILED = 'Could not load stage history.';

/** Mounts each time the sheet opens, and so loads the latest stages. */
function Stages({ id }: { id: string }) {
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  const { data, error, reload } = useLoad(
    () => getFromPortal(`production/job?id=${encodeComponent(id)}`),
    [id],
    readStages,
    { fallbackMessage: STAGES_FAILED },
  );
  if (error !== null) {
    return (
      <InlineError
        message={error}
        action="Try again"
        label="Retry production stages"
        onAction={reload}
      />
    );
  }
  if (!data) return <GlowSpinner color={primary} style={styles.spinner} />;
  if (!data.length) return <EmptyLine text="Stage history is not available for this job." />;
  return (
    <View style={styles.timeline}>
      {data.map((stage, index) => (
        <StageRow key={index} {...stage} last={index === data.length - 1} />
      ))}
    </View>
  );
}

function StageRow({ stage, done, started, completed, last }: JobStage & { last: boolean }) {
  const styles = useStyles(makeStyles);
  const unfinished = started ? `Started ${dmy(started)} · in progress` : 'Waiting';
  return (
    <HStack gap={12} align="stretch">
      <View style={styles.rail}>
        <View style={[styles.dot, done && styles.done]}>
          {done ? <Icon name="checkmark" size={12} color="#fff" /> : null}
        </View>
        {last ? null : <View style={styles.connector} />}
      </View>
      <Fill gap={2} style={!last && styles.stage}>
        <Text variant="label" weight="700">
          {stage}
        </Text>
        <Detail translate>{done ? `Done ${dmy(completed)}` : unfinished}</Detail>
      </Fill>
    </HStack>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    reference: { marginTop: -6, marginBottom: 8, columnGap: 2 },
    photos: { gap: 8 },
    spinner: { alignSelf: 'center', marginVertical: 16 },
    timeline: { marginTop: 8 },
    rail: { alignItems: 'center' },
    dot: {
      width: 18,
      height: 18,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 9,
      backgroundColor: t.primary,
    },
    done: { backgroundColor: TINT.green },
    connector: { flex: 1, width: 2, backgroundColor: t.line },
    stage: { paddingBottom: 14 },
  });
