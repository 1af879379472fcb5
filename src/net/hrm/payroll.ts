/** Advances, out-time, requests, overtime, payroll and team reports. */
import { encodeComponent } from '@/lib/uri';

import { get, monthlyReads, post, posts, reads, type Status } from './requests';
import { path } from '../path';
import { asText, type Id } from '../reading';

/**
 * The `monthlyReads` entries also work without a month: the parameter is then dropped, and the
 * choice of month is left to the server.
 */
export const payroll = {
  ...reads({
    overtimeList: '/overtime-list',
    payrollList: '/payroll-list',
    staffList: '/staff-list',
    reportLeave: '/report-leave',
    teamMeta: '/team-meta',
    teamLeaves: '/team-leaves',
  }),
  ...monthlyReads({
    salaryStructure: '/salary-structure',
    reportPayroll: '/report-payroll',
    reportOvertime: '/report-overtime',
    teamLeaveRequests: '/team-leave-requests',
    teamAttendance: '/team-attendance',
    adminAttendanceSummary: '/admin/attendance-summary',
    adminLeaveSummary: '/admin/leave-summary',
  }),
  ...posts({
    advanceBulkSign: '/advances/bulk-sign',
    advanceApply: '/advance-apply',
    advanceDecision: '/advance-decision',
    outtimeBatchCreate: '/outtime/batch',
    outtimeSign: '/outtime/sign',
    createRequest: '/request-create',
    addOvertime: '/add-overtime',
  }),

  // The query builder drops falsy values, so the status is first made text: 0 becomes '0' and
  // gives `/advances?status=0`, while an undefined status is left out.
  advances: (kind?: string, status?: Status | null, month?: string) =>
    get('/advances', { kind, status: asText(status), month }),
  outtimeSummary: (from?: string, to?: string) => get('/outtime/summary', { from, to }),
  outtimeBatches: (status?: Status | null) => get('/outtime/batches', { status: asText(status) }),
  outtimeBatchDetail: (id: Id) => get(path`/outtime/batches/${id}`),
  requestsList: (type?: string, status?: Status | null) =>
    get('/requests', { type, status: asText(status) }),
  // The status goes in the body, where 0 survives, so it needs no conversion to text.
  requestStatus: (id: Id, status: Status) => post('/request-status', { id, status }),
  overtimeStatus: (id: Id, is_approved: boolean | number) =>
    post('/overtime-status', { id, is_approved }),

  payslip: (id: Id) => get(path`/payslip/${id}`),
  // Null or undefined leaves `employee_ids` out, but an empty array is truthy and is sent as an
  // empty list.
  runPayroll: (salary_month: string, employee_ids?: readonly Id[] | null) =>
    post('/run-payroll', { salary_month, ...(employee_ids && { employee_ids }) }),
  // The query is written by hand because `get` would drop an empty id; here '' still gives
  // `/employee-detail?id=`. The id is therefore encoded here too.
  employeeDetail: (id: Id) => get(`/employee-detail?id=${encodeComponent(id)}`),
  reportAttendance: (date?: string) => get('/report-attendance', { date }),
};
