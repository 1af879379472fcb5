/**
 * Who may see what was saved on this device with a staff tool. It outlasts a sign-out, and the next
 * user may be a customer.
 */
import { accountHash } from '@/diagnostics/events';
import { derive, useStore } from '@/lib/store';

import { access } from './access';
import type { MyAccessState } from './types';
import { identity, isStaff, session } from '../session/session';

/** Its key in the menus and in the server's access rights. */
type StaffTool = 'counter' | 'proforma' | 'catalogue';

export interface SavedRecord {
  /** A hash of the user who saved it; earlier versions stored none. */
  savedBy?: string;
}

interface Viewer {
  isStaff: boolean;
  access: Pick<MyAccessState, 'allowed' | 'isAdmin' | 'can'>;
  /** As in `savedBy`; '' when signed out. */
  hash: string;
}

/** The `savedBy` of the current user's records. */
export const userHash = () => accountHash(identity());

/** `can` isn't enough: it allows everything if the server sends no list of rights. */
const mayUse = (tool: StaffTool, { isStaff, access }: Viewer) =>
  isStaff || access.isAdmin || (!!access.allowed?.includes(tool) && access.can(tool));

export const maySee = ({ savedBy }: SavedRecord, tool: StaffTool, viewer: Viewer) =>
  mayUse(tool, viewer) || (!!savedBy && savedBy === viewer.hash);

const viewer = derive<Viewer>([session, access], () => ({
  isStaff: isStaff(),
  access: access.get(),
  hash: userHash(),
}));

/** Whether the current user is known to be staff who may use the tool. */
export const useIsStaffWith = (tool: StaffTool) => mayUse(tool, useStore(viewer));

/** All records for whoever may use the tool; the others see their own. */
export function useVisibleRecords<R extends SavedRecord>(tool: StaffTool, records: readonly R[]) {
  const current = useStore(viewer);
  return records.filter((record) => maySee(record, tool, current));
}
