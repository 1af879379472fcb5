/*
 * Manages a calendar of shows, the appointments booked in them and the files attached. The three
 * lists come from `calendarOf` and share the same helpers: `find` refuses an unknown id, `save`
 * adds or updates a row, and `remove` deletes one. Rows are changed in place, and checks such as
 * the one for a taken slot run in the routes before `save`.
 */
import type { FastifyInstance } from 'fastify';

import { calendarOf, type Row } from '../care/calendar';
import { refuse, storefrontStaff, text, type Body } from '../router';
import type { ShopState } from '../state';

const find = (rows: Row[], id: unknown) =>
  rows.find((row) => text(row.id) === text(id)) ?? refuse('This is no longer there.', 404);
/**
 * `find` throws for an unknown id before `splice` runs. `void` makes the delete routes answer with
 * a bare success.
 */
const remove = (rows: Row[], id: unknown) => void rows.splice(rows.indexOf(find(rows, id)), 1);

/** Shows, their appointments, and the files attached to those. */
export function appointments(shop: ShopState, app: FastifyInstance) {
  const staff = storefrontStaff(shop, app, 'appointments');
  const calendar = () => calendarOf(shop);

  // With an id the sent fields are merged into the existing row and others stay; without one a new
  // row is added. The id is split off so that it never overwrites the stored one.
  function save(rows: Row[], { id, ...fields }: Body): Row {
    if (id) return Object.assign(find(rows, id), fields);
    const row = { ...fields, id: shop.newId() };
    rows.push(row);
    return row;
  }

  // Walk-ins hold no slot: they aren't counted as booked and don't block others.
  const bookings = () => calendar().appointments.filter(({ kind }) => kind !== 'walkin');
  // The count is worked out for each answer and spread last, so it wins over a `booked` that a
  // client sent back with a show.
  const showList = () => ({
    shows: calendar().shows.map((show) => ({
      ...show,
      booked: bookings().filter(({ show_id }) => show_id === show.id).length,
    })),
  });

  staff.get('/shows', showList);
  staff.post('/shows', ({ body }) => {
    if (!text(body.name)) refuse('A show needs a name.');
    save(calendar().shows, body);
    return showList();
  });
  staff.delete('/shows/:id', ({ params }) => {
    const { shows } = calendar();
    // Looked up first, so an unknown id gives a 404 and the general calendar is refused before
    // anything is removed.
    if (find(shows, params.id).name === 'General') refuse('The general calendar stays.');
    remove(shows, params.id);
    return showList();
  });

  // `date` alone selects that one day, as it fills in both ends; `from` or `to` alone leaves the
  // other end open. Days are compared as text, so they need a format that sorts by date, such as
  // yyyy-MM-dd.
  staff.get('/appointments', ({ query: { date, show_id, from = date, to = date } }) => ({
    appointments: calendar().appointments.filter((row) => {
      const day = text(row.appt_date);
      const inShow = !show_id || text(row.show_id) === show_id;
      return inShow && (!from || day >= from) && (!to || day <= to);
    }),
  }));
  staff.post('/appointments', ({ body }) => {
    if (!text(body.customer_name)) refuse('Whom is the appointment with?');
    // Times are cut to five characters, so '09:30:00' and '09:30' are the same slot.
    const slotOf = (row: Body) => [row.show_id, row.appt_date, text(row.start_time).slice(0, 5)];
    // Leaves out the row with the same id, so an appointment can be saved again in its own slot.
    const taken = bookings().find(
      (row) => row.id !== body.id && slotOf(row).join() === slotOf(body).join(),
    );
    // A walk-in is saved even when the slot is taken.
    if (taken && body.kind !== 'walkin') {
      refuse(`That slot is taken by ${text(taken.customer_name)}.`, 409);
    }
    return { appointment: save(calendar().appointments, body) };
  });
  staff.delete('/appointments/:id', ({ params }) => remove(calendar().appointments, params.id));

  // Rows are added at the end, so reversing shows the newest first. `filter` has made a copy, and
  // the stored order stays.
  staff.get('/attachments', ({ query }) => ({
    attachments: calendar()
      .attachments.filter((row) => row.entity === query.entity && row.entity_id === query.entity_id)
      .reverse(),
  }));
  // The file's content goes to the shop's file store, and the row keeps only its `url`.
  staff.post('/attachments', ({ body: { data_url, ...fields } }) => {
    if (!text(data_url).startsWith('data:')) refuse('There is no file.');
    const url = shop.storeFile(text(data_url));
    return { attachment: save(calendar().attachments, { ...fields, url }) };
  });
  staff.delete('/attachments/:id', ({ params }) => remove(calendar().attachments, params.id));
}
