/*
 * Puts together the production screen: key figures, drawings that await approval, a search field,
 * a card for each job and a sheet for the job that was opened. The page number and search text
 * drive the loading of the jobs, while the drawings are loaded by a separate hook with its own
 * request. Pulling to refresh reloads both. Cards and sheet share one route to an order, which
 * closes the sheet before it navigates.
 */
import { useState } from 'react';

import { featureOn, useBizContext } from '@/context/portal/bizContext';
import { identity, session } from '@/context/session/session';
import { useStoreSlice } from '@/lib/store';
import { counted } from '@/lib/text';
import { wl } from '@/net/portal';
import { useLoad } from '@/ui/data/useLoad';
import { SearchField } from '@/ui/forms/Field';
import { useNav } from '@/ui/navigation/nav';

import { CadApprovals } from './CadApprovals';
import { JobCard } from './JobCard';
import { JobSheet } from './JobSheet';
import {
  jobCounts,
  readPendingCad,
  readProduction,
  type CadFile,
  type ProductionJob,
} from './production';
import { BizPage } from '../kit/BizPage';
import { Block, EmptyLine, KpiRow, OrdersProdToggle, Section } from '../kit/blocks';
import { Pager } from '../kit/controls';
import { TINT } from '../kit/tints';
import { useBizLoad } from '../kit/useBizLoad';
import { useDrafts } from '../kit/useDrafts';
import { useListQuery } from '../kit/useListQuery';

export function BizProductionScreen() {
  const nav = useNav();
  const list = useListQuery();
  // The request is built from the page and the search text, so both are listed as dependencies;
  // one left out would leave the old jobs on screen after it changed.
  const { data, page, reload } = useBizLoad(
    () => wl(`production?page=${list.page}&q=${list.q}`),
    [list.page, list.q],
    readProduction,
  );
  const cad = usePendingCad();
  // `job` stays set after closing, so that the sheet has content while it slides away.
  const [sheet, setSheet] = useState<{ job: ProductionJob; visible: boolean } | null>(null);
  // Turns off `visible` and keeps the job. If no sheet has been opened yet, the state is null and
  // stays null, so calling this from a card does no harm.
  const closeSheet = () => setSheet((open) => open && { ...open, visible: false });
  const openOrder = (po: string) => {
    closeSheet();
    nav?.navigate('BizDocs', { type: 'po', po });
  };

  // Data counts only while `page.state` is unset; otherwise the defaults apply: no jobs, one page
  // and a null total. Null rather than 0 lets the subtitle tell an unknown total from an empty
  // one.
  const { jobs = [], total = null, pages = 1 } = (!page.state && data) || {};
  // Both figures cover just the jobs in hand, whereas the Jobs figure prefers the total and uses
  // the length of this list only when the total is 0 or unknown.
  const { inProduction, pastDue } = jobCounts(jobs);
  return (
    <>
      <BizPage
        title="Orders & production"
        subtitle={
          total === null ? 'Your pieces on the bench' : `${counted(total, 'job')} on your orders`
        }
        toggle={<OrdersProdToggle current="production" />}
        {...page}
        onRefresh={() => Promise.all([reload(), cad.reload()])}
      >
        <Block>
          <KpiRow
            compact={pastDue > 0 && cad.files.length > 0}
            items={[
              { label: 'Jobs', value: String(total || jobs.length) },
              { label: 'In production', value: String(inProduction), tint: TINT.amber },
              pastDue > 0 && { label: 'Past due date', value: String(pastDue), tint: TINT.red },
              cad.files.length > 0 && {
                label: 'CAD to approve',
                value: String(cad.files.length),
                tint: TINT.violet,
              },
            ]}
          />
        </Block>
        {cad.files.length ? <CadApprovals {...cad} /> : null}
        <Block>
          <SearchField placeholder="Search job, PO or design" {...list.field} />
        </Block>
        {jobs.map((job, index) => (
          <JobCard
            key={job.id || index}
            job={job}
            onOpen={() => setSheet({ job, visible: true })}
            onOpenOrder={openOrder}
          />
        ))}
        {jobs.length ? null : (
          <Section>
            <EmptyLine
              text={list.query ? 'No job matches that search.' : 'Nothing in production right now.'}
            />
          </Section>
        )}
        <Pager page={list.page} pages={pages} onChange={list.setPage} />
      </BizPage>
      {sheet ? <JobSheet {...sheet} onClose={closeSheet} onOpenOrder={openOrder} /> : null}
    </>
  );
}

/**
 * The drawings are an extra on this screen: when they fail to load, none are offered. A failed reload
 * keeps those shown, because a drawing that disappears looks decided.
 */
function usePendingCad() {
  const user = useStoreSlice(session, identity);
  const [context] = useBizContext();
  // Also checked in the return value, so drawings still held from an earlier load are hidden once
  // the feature is off.
  const enabled = featureOn(context, 'cad');
  const { data, reload, setData } = useLoad(
    () => wl('cad'),
    // With the user, so that a failure never keeps another user's drawings.
    [context === null, context?.features.cad, user],
    readPendingCad,
    { enabled, keepPrevious: true },
  );
  const notes = useDrafts();
  // Drops the notes once a loaded list is empty. Before the first load `data` has no length, so
  // the test fails and the notes stay. `hasAny` is essential because this runs during rendering:
  // without it, each render with an empty list would clear again.
  if (data?.length === 0 && notes.hasAny) notes.clear();
  // Takes a drawing off the list at once, without a request. Removing the last one leaves an empty
  // list, so the check above then clears the notes.
  const remove = (id: CadFile['id']) => setData((files) => files.filter((file) => file.id !== id));
  // The screen spreads this object into `CadApprovals`, so its keys double as that component's
  // props.
  return { files: (enabled && data) || [], notes, reload, remove };
}
