/*
 * Lists the pieces that a customer holds on approval, grouped by memo, and sends requests to keep
 * or return them. Rows without a remaining balance are dropped first, and the rest feed the
 * figures, the groups and the request hook alike. That hook owns the selection, the note and the
 * sending. It is passed to each section, so the buttons in the rows and the two at the bottom
 * share one request and one busy flag.
 */
import { StyleSheet } from 'react-native';

import { wl } from '@/net/portal';
import { useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Field } from '@/ui/forms/Field';
import { FormLock } from '@/ui/forms/FormLock';
import { HStack } from '@/ui/layout/HStack';

import { groupByMemo, readMemoPieces } from './memo';
import { MemoSection } from './MemoSection';
import { useMemoRequest } from './useMemoRequest';
import { BizPage } from '../kit/BizPage';
import { Block, KpiRow } from '../kit/blocks';
import { NeutralButton } from '../kit/controls';
import { TINT } from '../kit/tints';
import { useBizLoad } from '../kit/useBizLoad';

export function BizMemoScreen() {
  const { primary } = useTheme();
  // The default covers the time before the first response, so the figures below can be computed
  // from an empty list.
  const { data = [], page } = useBizLoad(
    () => wl('dashboard'),
    [],
    readMemoPieces,
    (rows) => !rows.length,
  );
  // The request hook filters this list by its selected keys, so a piece that drops out after a
  // refresh no longer counts as selected.
  const pieces = data.filter(({ balance }) => balance > 0);
  const memos = groupByMemo(pieces);
  const request = useMemoRequest(pieces);

  const { count, busy } = request;
  // Counts pieces and not rows: two rows with balances of 2 and 3 make 5.
  const withYou = pieces.reduce((sum, { balance }) => sum + balance, 0);
  // The 0 is needed because `Math.max` without arguments gives -Infinity.
  const longestOut = Math.max(0, ...pieces.map(({ days_out }) => days_out));
  // With nothing ticked the buttons look dimmed but can still be pressed, so that `send` can
  // answer with its alert to tick the pieces first. Only a running request disables them.
  const button = { disabled: busy, style: [styles.button, (busy || !count) && styles.dimmed] };
  return (
    <BizPage
      title="Memo goods"
      subtitle="Pieces with you on approval"
      empty={{
        title: 'No memo goods with you',
        message: 'Pieces sent to you on approval will show here.',
      }}
      {...page}
    >
      <Block>
        <KpiRow
          items={[
            { label: 'Pieces with you', value: String(withYou), tint: primary },
            { label: 'Memos', value: String(memos.length) },
            { label: 'Longest out', value: `${longestOut}d`, tint: TINT.amber },
          ]}
        />
      </Block>
      <FormLock busy={busy}>
        {memos.map((memo, index) => (
          <MemoSection key={memo.no} memo={memo} index={index} request={request} />
        ))}
        {count ? (
          <Block>
            <Field
              accessibilityLabel="Note for the memo request"
              placeholder="Note (optional) — pickup time, reason…"
              autoCapitalize="sentences"
              autoCorrect
              value={request.note}
              onChangeText={request.setNote}
            />
          </Block>
        ) : null}
      </FormLock>
      <HStack gap={10}>
        <ActionButton
          title={busy ? 'Sending…' : `Keep ${count || ''}`.trim()}
          onPress={() => request.send('memo_keep')}
          {...button}
        />
        <NeutralButton
          title={`Return ${count || ''}`.trim()}
          onPress={() => request.send('memo_return')}
          {...button}
        />
      </HStack>
    </BizPage>
  );
}

const styles = StyleSheet.create({ button: { flex: 1 }, dimmed: { opacity: 0.5 } });
