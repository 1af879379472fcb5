import { useState } from 'react';

import { asList, type Id } from '@/net/reading';
import { api } from '@/net/storefront';
import { confirmed } from '@/ui/data/confirmed';
import { Failure } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';
import { toDay } from '@/ui/forms/monthGrid';

import { readAppointment, readShow } from './calendar';

const NO_SHOWS = 'Shows could not be loaded. Retry before choosing a show.';
const NO_APPOINTMENTS = 'Appointments could not be loaded. Slot availability is unknown.';

/** A missing list must not pass for a day on which every slot is free. */
function requireList(value: unknown, message: string): unknown[] {
  if (!Array.isArray(value)) throw new Failure(message);
  return value;
}

/** The shows, the selected show and day, and that day's appointments. */
export function useCalendar() {
  const [today] = useState(() => new Date());
  const [day, setDay] = useState(toDay(today));
  const [pickedId, setPickedId] = useState<Id>();
  const [deleteError, setDeleteError] = useState('');

  const showsLoad = useLoad(
    () => confirmed(api.shows(), NO_SHOWS),
    [],
    (response) => asList(requireList(response.shows, NO_SHOWS), readShow),
  );
  const shows = showsLoad.data ?? [];
  const show = shows.find(({ id }) => String(id) === String(pickedId)) ?? shows[0];
  // Pins the default, so that a new show at the head of the list doesn't take the selection.
  if (show && show.id !== pickedId) setPickedId(show.id);

  const dayLoad = useLoad(
    () => confirmed(api.appointments({ date: day, show_id: show?.id }), NO_APPOINTMENTS),
    [day, show?.id],
    (response) => asList(requireList(response.appointments, NO_APPOINTMENTS), readAppointment),
  );
  const reloadDay = () => {
    setDeleteError('');
    return dayLoad.reload();
  };

  return {
    today,
    day,
    shows,
    show,
    appointments: dayLoad.data ?? [],
    loading: dayLoad.loading,
    error: deleteError || dayLoad.error || showsLoad.error,
    setDeleteError,
    reloadDay,
    retry: () => Promise.all([showsLoad.reload(), reloadDay()]),
    selectDay(next: string) {
      if (next !== day) setDeleteError('');
      setDay(next);
    },
    selectShow(id: Id) {
      if (id !== show?.id) setDeleteError('');
      setPickedId(id);
    },
    /** Takes the list from a write's response, or loads it if there is none. */
    async replaceShows(list: unknown) {
      if (!Array.isArray(list) || showsLoad.error || showsLoad.loading) await showsLoad.reload();
      else showsLoad.setData(() => asList(list, readShow));
    },
  };
}

export type Calendar = ReturnType<typeof useCalendar>;
