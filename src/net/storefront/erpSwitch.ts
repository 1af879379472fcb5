import { ERP_VIA_EXPRESS } from '@/config';

import { getToken } from './core';
import { staff, type StaffMethods } from './staff';
import { getErpToken } from '../erp/core';

const STAFF_NAME = /^(erp|sticky|notificationsList$)/;
/** Only the methods whose names match `STAFF_NAME`. */
type Methods = Pick<
  StaffMethods,
  Extract<keyof StaffMethods, `erp${string}` | `sticky${string}` | 'notificationsList'>
>;

// The name is checked first: with inline requires, reading `staff` executes the whole ERP client.
const isStaffMethod = (name: string | symbol): name is keyof Methods =>
  typeof name === 'string' && STAFF_NAME.test(name) && name in staff;

/** Adds the staff methods without loading them until one is used. They are not enumerable. */
export const withStaffMethods = <Client extends object>(client: Client) =>
  new Proxy(client, {
    get: (own, name) => Reflect.get(own, name) ?? (isStaffMethod(name) ? staff[name] : undefined),
    has: (own, name) => name in own || isStaffMethod(name),
  }) as Client & Methods;

/** Whether there is a token for the server that the staff methods call. */
export const erpReady = () => (ERP_VIA_EXPRESS ? getErpToken() : getToken()) !== null;
