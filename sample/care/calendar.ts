/*
 * Builds a shop's calendar of shows, appointments and attachments from a fixed table of visits.
 * The table holds day offsets, which are turned into dates from shop.now(), so the visits stay
 * grouped around the present day. Each visit points to a show by id, and that show's slot length
 * decides when the appointment ends.
 */
import { localDay } from './time';
import type { Body } from '../router';
import { shopData } from '../state';

export type Row = Body & { id: number };

/**
 * These ids join the visits, the slot lengths and the shows; an id without a slot length would
 * break the end times.
 */
const GENERAL = 1;
const MUMBAI = 2;
const HONG_KONG = 3;

/**
 * The day counts from today: -1 is yesterday and 40 is forty days ahead.
 */
type Visit = [show: number, day: number, time: string, name: string, phone: string, notes: string];

/** A visit without a time is a walk-in. */
const VISITS: Visit[] = [
  [MUMBAI, -1, '11:00', 'Farida Contractor', '+91 98200 44710', 'Polki chokers for the season'],
  [MUMBAI, 0, '10:00', 'Anaya Mehta', '+91 98200 11223', 'Bridal sets; bring the Aurelia samples'],
  [MUMBAI, 0, '12:00', 'Layla Haddad', '+971 50 555 0172', 'Tennis bracelets, 3 to 5 carats'],
  [MUMBAI, 0, '14:00', 'Marta Costa', '', 'Second look at the sapphire halos'],
  [MUMBAI, 0, '17:00', 'Kenji Watanabe', '+81 90 5550 1184', 'Platinum bands, first meeting'],
  [MUMBAI, 0, '', 'Sunil Agarwal', '+91 98300 27765', 'Has two shops in Kolkata'],
  [MUMBAI, 0, '', 'Chiara Benedetti', '', 'Took the line sheet; wants rose gold'],
  [MUMBAI, 1, '11:00', 'Thomas Berg', '+47 555 01 224', 'Anniversary ring'],
  [MUMBAI, 1, '15:00', 'Rohan Desai', '+91 98200 11241', 'Returns the memo goods'],
  [GENERAL, 5, '11:30', 'Priya Nair', '+91 98200 11225', 'Showroom visit, opening an account'],
  [HONG_KONG, 40, '10:15', 'Grace Lau', '+852 5550 3391', 'Emerald drops'],
];
const SLOT_MINUTES: Record<number, number> = { [GENERAL]: 30, [MUMBAI]: 60, [HONG_KONG]: 45 };

function endOf(start: string, minutes: number) {
  // The time is read and written in UTC, so the server's zone can't shift it: "11:30" plus 30
  // minutes gives "12:00:00".
  const end = Date.parse(`1970-01-01T${start}Z`) + minutes * 60_000;
  return new Date(end).toISOString().slice(11, 19);
}

/** The staff's calendar, with one show today. */
export const calendarOf = shopData((shop) => {
  const day = (days: number) => localDay(shop.now(), days);
  const show = (
    id: number,
    name: string,
    city: string,
    opens: string,
    days?: [number, number],
  ) => ({
    id,
    name,
    city,
    slot_minutes: SLOT_MINUTES[id],
    day_start: `${opens}:00`,
    day_end: '18:00:00',
    starts_on: days ? day(days[0]) : null,
    ends_on: days ? day(days[1]) : null,
  });
  // A show without a pair of days has null for its start and end, as General does.
  const shows: Row[] = [
    show(MUMBAI, 'Mumbai Trade Week', 'Mumbai', '10:00', [-1, 2]),
    show(HONG_KONG, 'Hong Kong Fair', 'Hong Kong', '09:30', [40, 44]),
    show(GENERAL, 'General', '', '11:00'),
  ];
  // Ids follow the order of the table from 301, so a visit that is inserted rather than appended
  // changes the ids of those after it.
  const appointments = VISITS.map(
    ([show_id, days, time, customer_name, customer_phone, notes], index): Row => ({
      id: 301 + index,
      show_id,
      customer_name,
      customer_phone,
      customer_email: '',
      notes,
      kind: time ? 'booking' : 'walkin',
      appt_date: day(days),
      start_time: time ? `${time}:00` : null,
      end_time: time ? endOf(time, SLOT_MINUTES[show_id]!) : null,
      created_by: 'Ritu Kapoor',
    }),
  );
  // The entity_id refers to the second visit of the table, and is text where the appointment's id
  // is a number.
  const attachments: Row[] = [
    {
      id: 401,
      entity: 'appointment',
      entity_id: '302',
      kind: 'file',
      transcript: '',
      title: 'Reference from her last order.jpg',
      url: '/media/pieces/1001-1.jpg',
    },
  ];
  return { shows, appointments, attachments };
});
