import { useState } from 'react';

import { asList, type Id } from '@/net/reading';
import { api } from '@/net/storefront';
import { succeeded } from '@/ui/data/succeeded';
import { Failure } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';
import { useToday } from '@/ui/data/useOnReturn';

import { readAppointment, readShow } from './calendar';

const NO_SHOWS = 'Shows could not be loaded. Retry before choosing a show.';
const NO_APPOINTMENTS = 'Appointments could not be loaded. Slot availability is unknown.';

/** Throws when the list is missing; an empty one would show every slot as free. */
function requireList(value: unknown, message: string): unknown[] {
  if (!Array.isArray(value)) throw new Failure(message);
  return value;
}

/** The shows, the selected show and day, and that day's appointments. */
export function useCalendar() {
  const today = useToday();
  // Null for the current day, so that the screen moves on at midnight.
  const [pickedDay, setPickedDay] = useState<string | null>(null);
  const [pickedId, setPickedId] = useState<Id>();
  const day = pickedDay ?? today;
  const [deleteError, setDeleteError] = useState('');

  const fetchShows = () => succeeded(api.shows(), NO_SHOWS);
  const readShows = ({ shows: list }: { shows?: unknown }) =>
    asList(requireList(list, NO_SHOWS), readShow);
  const showsLoad = useLoad(fetchShows, [], readShows);
  const shows = showsLoad.data ?? [];
  const show = shows.find(({ id }) => String(id) === String(pickedId)) ?? shows[0];
  // Pins the default, so that a new show at the head of the list doesn't take the selection.
  if (show && show.id !== pickedId) setPickedId(show.id);

  const fetchDay = () =>
    succeeded(api.appointments({ date: day, show_id: show?.id }), NO_APPOINTMENTS);
  const readDay = ({ appointments }: { appointments?: unknown }) =>
    asList(requireList(appointments, NO_APPOINTMENTS), readAppointment);
  const dayLoad = useLoad(fetchDay, [day, show?.id], readDay);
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
    /** Loads it again; undefined if it has been moved or removed meanwhile. */
    latestAppointment: async (id: Id, date: string) =>
      // Of all shows: a colleague may have moved it to another one.
      readDay(await succeeded(api.appointments({ date }), NO_APPOINTMENTS)).find(
        (one) => one.id === id,
      ),
    latestShow: async (id: Id) => readShows(await fetchShows()).find((one) => one.id === id),
    retry: () => Promise.all([showsLoad.reload(), reloadDay()]),
    selectDay(next: string) {
      if (next !== day) setDeleteError('');
      setPickedDay(next === today ? null : next);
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
