import { useEffect, useState } from 'react';

import { useSession } from '@/context/app';
import { createLatest } from '@/lib/latest';
import type { Id } from '@/net/reading';
import { api } from '@/net/storefront';
import { confirm } from '@/platform/confirm';
import { succeeded } from '@/ui/data/succeeded';
import { unconfirmed } from '@/ui/data/unconfirmed';
import { Failure, toFailure } from '@/ui/data/unwrap';
import { useWrite } from '@/ui/data/useWrite';
import { showToast } from '@/ui/overlays/Toast';

import {
  readAppointment,
  slotDate,
  withSheetEdits,
  type Appointment,
  type AppointmentDraft,
  type Show,
  type ShowDraft,
} from './calendar';
import { cancelApptReminder, scheduleApptReminder } from './reminders';
import type { Calendar } from './useCalendar';
import { appointmentValidation, showValidation } from './validation';
import { authorOf } from '../tasks/task';

const MAYBE_BOOKED = unconfirmed('the appointment', 'saved', 'at the day’s schedule');
const NOT_SAVED = 'Could not save. Check your connection and retry; your draft is retained.';
const SHOW_NOT_SAVED = 'Could not save show. Check your connection and retry.';
const GONE = 'It has been moved or removed meanwhile.';
const MAYBE_CREATED = unconfirmed('the show', 'saved', 'at the list of shows');

type Draft =
  { appointment: AppointmentDraft; show?: never } | { show: ShowDraft; appointment?: never };
type OnFailed = (message: string) => void;

/**
 * A record is saved whole, so an old copy would undo what a colleague has changed since. `versions`
 * are the record as it was opened and each draft sent since: one without an answer may have been
 * saved, and then a value that was changed back is an edit too.
 */
async function withLatest<T extends AppointmentDraft | ShowDraft>(
  draft: T,
  versions: readonly T[],
  load: (id: Id) => Promise<T | undefined>,
  notSaved: string,
): Promise<T> {
  if (draft.id === undefined) return draft;
  const latest = await load(draft.id).catch(() => {
    throw new Failure(notSaved);
  });
  if (!latest) throw new Failure(GONE);
  return versions.reduce((whole, version) => withSheetEdits(whole, version, draft), latest);
}

/** Holds the open sheet and sends the calendar's changes, one at a time. */
export function useEditor(calendar: Calendar) {
  const { user } = useSession();
  // The sheet stays while it slides out; a new `key` gives each opening fresh state.
  const [sheet, setSheet] = useState<Draft & { key: number }>();
  const [visible, setVisible] = useState(false);
  const write = useWrite((change: () => Promise<unknown>, onFailed: OnFailed) =>
    change().catch((error: unknown) => {
      const failure = toFailure(error);
      // It may have been saved without a response, or refused because a colleague was quicker.
      void calendar.retry();
      onFailed(failure.message);
      throw failure;
    }),
  );

  async function saveAppointment(draft: AppointmentDraft, versions: AppointmentDraft[]) {
    async function load(id: Id) {
      for (const { appt_date } of versions) {
        const latest = await calendar.latestAppointment(id, appt_date || calendar.day);
        if (latest) return latest;
      }
      return undefined;
    }
    const whole = await withLatest(draft, versions, load, NOT_SAVED);
    const body = {
      ...whole,
      customer_name: whole.customer_name.trim(),
      show_id: draft.id === undefined ? (calendar.show?.id ?? null) : (whole.show_id ?? null),
      appt_date: whole.appt_date || calendar.day,
      created_by: authorOf(user),
    };
    versions.push(draft);
    const { appointment } = await succeeded(
      api.appointmentSave(body),
      'Could not save. Your draft is retained.',
      draft.id === undefined ? MAYBE_BOOKED : NOT_SAVED,
    );
    const reminder = await scheduleApptReminder(readAppointment(appointment) ?? body);
    setVisible(false);
    void calendar.reloadDay();
    if (!reminder && slotDate(body.appt_date, body.start_time)) {
      showToast('Saved. No reminder was set; the slot is past or notifications are off.');
    } else {
      showToast('Appointment saved', { success: true });
    }
  }

  async function deleteAppointment(id: Id) {
    await succeeded(
      api.appointmentDelete(id),
      'Appointment could not be removed. It is still booked.',
      'Appointment could not be removed. Check your connection and retry.',
    );
    await cancelApptReminder(id);
    setVisible(false);
    showToast('Appointment cancelled', { success: true });
    await calendar.reloadDay();
  }

  async function saveShow(draft: ShowDraft, versions: ShowDraft[]) {
    const whole = await withLatest(draft, versions, calendar.latestShow, SHOW_NOT_SAVED);
    versions.push(draft);
    const { shows } = await succeeded(
      api.showSave({ ...whole, name: whole.name.trim(), slot_minutes: Number(whole.slot_minutes) }),
      'Could not save show. Your draft is retained.',
      draft.id === undefined ? MAYBE_CREATED : SHOW_NOT_SAVED,
    );
    await calendar.replaceShows(shows);
    setVisible(false);
    showToast('Show saved', { success: true });
  }

  async function deleteShow(id: Id) {
    const { shows } = await succeeded(
      api.showDelete(id),
      'Show could not be removed. Your draft is retained.',
      'Show could not be removed. Check your connection and retry.',
    );
    await calendar.replaceShows(shows);
    setVisible(false);
    showToast('Show removed', { success: true });
    await calendar.reloadDay();
  }

  // The newest tap decides which sheet opens.
  const [taps] = useState(createLatest);
  const { day, show } = calendar;
  // Leaving, or choosing another day or show, cancels a sheet that is still loading.
  useEffect(() => () => void taps.start(), [taps, day, show?.id]);
  function open(draft: Draft) {
    taps.start();
    // The running write would close this sheet when it ends.
    if (write.busy) return;
    setSheet((last) => ({ ...draft, key: (last?.key ?? 0) + 1 }));
    setVisible(true);
  }

  /** A record is saved whole, so an old copy would undo what was changed on another phone. */
  async function openLatest(load: () => Promise<Draft | null>) {
    const isLatest = taps.start();
    const draft = await load().catch((error: unknown) => toFailure(error));
    if (!isLatest()) return;
    if (draft instanceof Error) return showToast(draft.message);
    if (draft) return open(draft);
    showToast(GONE);
    await calendar.retry();
  }

  return {
    sheet,
    visible,
    busy: write.busy,
    write: write.run,
    open,
    close: () => setVisible(false),
    editAppointment: (shown: Appointment) =>
      openLatest(async () => {
        const appointment = await calendar.latestAppointment(shown.id, shown.appt_date);
        return appointment ? { appointment } : null;
      }),
    editShow: (shown: Show) =>
      openLatest(async () => {
        const show = await calendar.latestShow(shown.id);
        return show ? { show } : null;
      }),
    /** The saves pass "" to `onProblem` once the draft is valid. */
    saveAppointment(draft: AppointmentDraft, versions: AppointmentDraft[], onProblem: OnFailed) {
      const problem = appointmentValidation(draft, calendar.day);
      onProblem(problem);
      if (!problem) void write.run(() => saveAppointment(draft, versions), onProblem);
    },
    saveShow(draft: ShowDraft, versions: ShowDraft[], onProblem: OnFailed) {
      const problem = showValidation(draft);
      onProblem(problem);
      if (!problem) void write.run(() => saveShow(draft, versions), onProblem);
    },
    async deleteAppointment({ id, customer_name }: AppointmentDraft, onFailed?: OnFailed) {
      const buttons = { yes: 'Cancel it', no: 'Keep', destructive: true };
      if (id === undefined) return;
      if (!(await confirm('Cancel appointment', `Remove ${customer_name}?`, buttons))) return;
      await write.run(
        () => deleteAppointment(id),
        (message) => {
          calendar.setDeleteError(message);
          onFailed?.(message);
        },
      );
    },
    async deleteShow({ id, name }: ShowDraft, onFailed: OnFailed) {
      const buttons = { yes: 'Remove', no: 'Keep', destructive: true };
      const question = `Remove ${name}? Its appointments are kept.`;
      if (id === undefined || !(await confirm('Remove show', question, buttons))) return;
      await write.run(() => deleteShow(id), onFailed);
    },
  };
}

export type Editor = ReturnType<typeof useEditor>;
