/*
 * Loads the statement e-mail settings and saves the switch. A flip is written into the loaded data
 * first; then the current address is fetched, both are posted, and the values in the reply replace
 * the guess. After each wait, checks for a newer flip and for a change of user decide how much of
 * the rest may still happen.
 */
import { useState } from 'react';

import { sameUser } from '@/context/session/session';
import { createLatest } from '@/lib/latest';
import { getFromPortal, postToPortal, wl } from '@/net/portal';
import { asFlag, asRecord, asText } from '@/net/reading';
import { messageOf } from '@/net/result';
import { showAlert } from '@/platform/alerts';
import { useLoad } from '@/ui/data/useLoad';

function readPrefs(value: unknown) {
  // Null marks the load as failed through isFailed, which an object of empty values wouldn't.
  if (!value) return null;
  const { monthly_statement, statement_email } = asRecord(value);
  return { monthly_statement: asFlag(monthly_statement), statement_email: asText(statement_email) };
}

async function loadPrefs() {
  const { success, prefs } = await wl<'prefs'>('prefs');
  return success === false ? { prefs: null } : { prefs: readPrefs(prefs) };
}

/** The monthly statement e-mail. The switch moves at once, and settles on the server's value. */
export function useStatementPrefs() {
  const { data, reload, setData } = useLoad(loadPrefs, [], undefined, {
    isFailed: (latest) => latest.prefs === null,
  });
  // One instance for the component's whole life, so that successive flips are measured against
  // each other.
  const [flips] = useState(createLatest);
  const prefs = data?.prefs ?? null;

  const togglePref = async (on: boolean) => {
    const isLatest = flips.start();
    const isSameUser = sameUser();
    const changed = { monthly_statement: on, statement_email: prefs?.statement_email ?? '' };
    setData(() => ({ prefs: changed }));
    // The address may have been changed elsewhere since it was loaded, and is saved along.
    const latest = await getFromPortal('prefs');
    if (!isLatest() || !isSameUser()) return;
    const { statement_email } = readPrefs(latest.prefs) ?? changed;
    // A failed fetch stands in for the reply: nothing is posted, so an outdated address can't
    // overwrite the stored one.
    const reply =
      latest.success === false
        ? latest
        : await postToPortal('prefs', { ...changed, statement_email });
    if (!isSameUser()) return;
    if (!reply.success) showAlert('Could not save', messageOf(reply));
    // Checked after the alert: an overtaken save still reports its failure, but only the latest
    // flip may reload or set the switch.
    if (!isLatest()) return;
    if (!reply.success) return reload();
    const stored = readPrefs(asRecord(reply).prefs);
    if (stored) setData(() => ({ prefs: stored }));
  };

  return { prefs, togglePref, reload };
}
export type StatementPrefs = ReturnType<typeof useStatementPrefs>;
