/*
 * Lists a customer's requests of one type, the converted ones first and the open ones after them.
 * The rows and the reply drafts come from the parent, and a sent reply calls back to it to reload.
 * Above the rows stands an error, a spinner or a hint, whichever applies first.
 */
import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { InlineError } from '@/ui/feedback/InlineError';
import { Icon, type IconName } from '@/ui/Icon';
import { FirstRows } from '@/ui/layout/BelowFold';
import { HStack } from '@/ui/layout/HStack';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';

import type { EnquiryRow } from '../enquiries/enquiries';
import { RequestThread } from '../enquiries/RequestThread';
import { EmptyLine, Section } from '../kit/blocks';
import { RowLink } from '../kit/controls';
import { TINT } from '../kit/tints';
import type { Drafts } from '../kit/useDrafts';

interface YourRequestsProps {
  /**
   * There is no 'sales' here: `requestsOfType` yields no requests for that type.
   */
  type: 'qo' | 'po';
  /** Undefined until they have loaded. */
  rows: readonly EnquiryRow[] | undefined;
  replies: Drafts;
  error: string | null;
  onReload: () => Promise<void>;
}

export function YourRequests({ type, rows, replies, error, onReload }: YourRequestsProps) {
  const nav = useNav();
  const { primary, sub } = useTheme();
  // While `rows` is undefined both lists are empty, so neither heading appears beside the spinner.
  const converted = rows?.filter((row) => row.converted) ?? [];
  const open = rows?.filter((row) => !row.converted) ?? [];
  const thread = (row: EnquiryRow) => {
    // The draft is filed under the same key as the thread. A row without an id uses its position
    // in the whole list, such as "row 3"; a position within one group could occur in the other
    // group too.
    const key = row.id ?? `row ${rows?.indexOf(row)}`;
    return <RequestThread key={key} row={row} draft={replies.of(key)} onReplied={onReload} />;
  };
  const button = type === 'po' ? 'Purchase order' : 'Request quotation';
  // An error does not hide rows that are already there. With 5 rows of which 2 are converted, the
  // headings read "Converted to order · 2" and "Open requests"; with none converted, the open rows
  // have no heading. The `type` in the `FirstRows` keys remounts both lists when the type changes.
  return (
    <Section
      title="Your requests"
      right={<RowLink title="+ New from stock" onPress={() => nav?.navigate('BizStock')} />}
    >
      {error !== null ? (
        <InlineError message={error} action="Retry" onAction={onReload} />
      ) : !rows ? (
        <GlowSpinner color={primary} style={styles.spinner} />
      ) : !rows.length ? (
        <EmptyLine text={`Pick pieces on Stock & prices and tap “${button}”.`} />
      ) : null}
      {converted.length ? (
        <Heading
          icon="checkmark-done"
          color={TINT.leaf}
          text={`Converted to order · ${converted.length}`}
        />
      ) : null}
      <FirstRows key={`converted ${type}`} name="Converted to order" rows={converted}>
        {thread}
      </FirstRows>
      {converted.length && open.length ? (
        <Heading icon="time-outline" color={sub} text="Open requests" />
      ) : null}
      <FirstRows key={`open ${type}`} name="Open requests" rows={open}>
        {thread}
      </FirstRows>
    </Section>
  );
}

const Heading = ({ icon, color, text }: { icon: IconName; color: string; text: string }) => (
  <HStack gap={6} style={styles.heading}>
    <Icon name={icon} size={16} color={color} />
    <Text accessibilityRole="header" aria-level={3} variant="caption" tone="sub" weight="700">
      {text}
    </Text>
  </HStack>
);

const styles = StyleSheet.create({
  spinner: { alignSelf: 'center', marginVertical: 12 },
  heading: { paddingVertical: 8 },
});
