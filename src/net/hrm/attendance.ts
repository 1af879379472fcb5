/** Attendance, safety, leave and holidays. */
import { get, monthlyReads, post, posts, reads, type Status } from './requests';
import { path } from '../path';
import type { Id } from '../reading';

type Coordinate = string | number;

export const attendance = {
  ...reads({
    todayAttendance: '/today-attendance',
    myShift: '/my-shift',
    geofences: '/geofences',
    missingPunchList: '/missing-punch',
    leaveTypes: '/leave-types',
    leaveBalance: '/leave-balance',
    leaveList: '/leave-list',
    intimationList: '/leave-intimations',
    holidays: '/holidays',
  }),
  ...monthlyReads({
    attendanceList: '/attendance-list',
    attendanceSummary: '/attendance-summary',
  }),
  ...posts({
    missingPunchCreate: '/missing-punch',
    applyLeave: '/apply-leave',
    leaveUpdate: '/leave-update',
    intimationCreate: '/leave-intimation',
  }),

  // Without a position, both coordinates go out as the text '0' and are not left out. A default
  // replaces only undefined, so a caller has to pass undefined, not null, to get it.
  clockIn: (latitude: Coordinate = '0', longitude: Coordinate = '0') =>
    post('/clock-in', { latitude, longitude }),
  clockOut: (latitude: Coordinate = '0', longitude: Coordinate = '0') =>
    post('/clock-out', { latitude, longitude }),
  // An empty note is left out, but the body is still sent, as `{}`.
  breakIn: (note?: string) => post('/break-in', note ? { note } : {}),
  breakOut: (note?: string) => post('/break-out', note ? { note } : {}),
  // Without a date the query is empty, and the path goes out as plain `/breaks`.
  breaks: (date?: string) => get('/breaks', { date }),
  // Unlike in `clockIn`, a missing coordinate has no default here; undefined fields vanish when
  // the body becomes JSON.
  attendanceQr: (token: string, lat?: Coordinate, lng?: Coordinate) =>
    post('/attendance-qr', { token, lat, lng }),
  sos: (lat?: Coordinate, lng?: Coordinate, message?: string) =>
    post('/sos', { lat, lng, message }),
  // The id goes in the path, so the caller must already have one before a recording can be sent.
  sosVoice: (id: Id, voice: string, voice_mime: string, voice_seconds: number) =>
    post(path`/sos/${id}/voice`, { voice, voice_mime, voice_seconds }),

  leaveAttachment: (leave_id: Id, attachment: string, attachment_mime: string) =>
    post('/leave-attachment', { leave_id, attachment, attachment_mime }),
  leaveStatus: (leave_id: Id, status: Status) => post('/leave-status', { leave_id, status }),
};
