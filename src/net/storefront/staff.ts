/** The staff methods of the storefront client, and which server each of them calls. */
import { ERP_VIA_EXPRESS } from '@/config';

import { relay } from './relay';
import { erpapi } from '../erp';
import { asRecord } from '../reading';

/** Served by the ERP client in every build. */
const ERP_ONLY = [
  'erpRegOptions',
  'erpRegData',
  'erpRegInvoice',
  'erpOfrData',
  'erpOfrExport',
  'erpOrderFollowupSearch',
  'erpCustomerStatus',
  'erpChatMembers',
  'erpChat',
  'erpChatMessages',
  'erpChatSend',
  'erpChatCreate',
  'erpChatEdit',
  'erpChatDelete',
  'erpChatTranslate',
  'erpChatTranslateBatch',
  'erpChatLangPrefs',
  'erpChatSetLangPrefs',
  'erpChatBlock',
  'erpChatArchive',
  'erpChatRead',
  'erpChatChannels',
  'erpChatJoin',
  'erpChatLeave',
  'erpChatReact',
  'erpChatPin',
  'erpChatPins',
  'erpChatStar',
  'erpChatSearch',
  'erpChatCardAction',
  'erpChatAI',
  'erpChatTaskCreate',
  'erpChatTasks',
  'erpChatRewrite',
  'erpChatNotifPrefs',
  'erpChatSetNotifPrefs',
  'erpChatMute',
  'erpChatPushRegister',
  'erpChatSearchAll',
  'erpChatKbList',
  'erpChatKbCreate',
  'erpChatKbUse',
  'erpChatKbDelete',
  'erpChatMeetingNotes',
  'erpChatSlash',
  'erpChatClients',
  'erpChatTranscribe',
  'stickyList',
  'stickyReminders',
  'stickyCreate',
  'stickySetReminder',
  'stickyShare',
  'stickyAssign',
  'stickyResolveUser',
  'stickyAgendaPrefs',
  'stickySaveAgendaPrefs',
  'notificationsList',
] as const;

/** Not relayed either. With `ERP_VIA_EXPRESS` off, the ERP client gets this many arguments. */
const PASS_THROUGH = {
  erpDocLineEdit: 4,
  erpDocLineStock: 3,
  erpAppDocs: 1,
  erpDrafts: 1,
  erpDraft: 1,
  erpDraftCreate: 2,
  erpDraftUpdate: 2,
  erpDraftDelete: 2,
  erpDraftPdfUrl: 1,
  erpDocPdfUrlFor: 3,
  erpAppDoc: 3,
  erpAppDocLineEdit: 4,
  erpAppDocLineAdd: 3,
  erpAppDocUpdate: 3,
  erpAppDocReview: 4,
  erpAppDocApprove: 4,
  erpNamecardRead: 1,
  erpNamecardCustomer: 1,
  erpExhibitionDocPdfUrl: 2,
  erpDocDetail: 2,
  erpDocPrintUrl: 2,
};

/**
 * The ERP client calls this method screensConfig; the alias gives it the name used by the relay.
 */
const erp = { ...erpapi, erpScreensConfig: erpapi.screensConfig };

type StaffName = (typeof ERP_ONLY)[number] | keyof typeof PASS_THROUGH | keyof typeof relay;
/**
 * Adds optional `success` and `message` to methods that promise an object. Others, such as those
 * that return a URL at once, keep their type.
 */
type Normalized<Method> = Method extends (
  ...args: infer Args
) => Promise<infer Result extends object>
  ? (...args: Args) => Promise<Result & { readonly success?: unknown; readonly message?: unknown }>
  : Method;
/**
 * Each name is looked up in the ERP client, so a name in the lists that it lacks is a compile
 * error. The types follow the ERP client even where the relay serves the call.
 */
export type StaffMethods = { [Name in StaffName]: Normalized<(typeof erp)[Name]> };

/**
 * Looks the method up at the time of the call and passes `erp` as `this`, so methods that use
 * `this` keep working.
 */
const callErp = (name: string, args: unknown[]): unknown =>
  Reflect.apply(erp[name as StaffName], erp, args);

/** Gives an ERP failure the `success` and `message` of a storefront failure. */
function _chatNorm(response: unknown) {
  const fields = asRecord(response);
  // For example, { error: 'Closed' } gains success: false and message: 'Closed'. A response that
  // has a `success` field of any value is left alone, as is one with an empty error.
  return fields.error && !('success' in fields)
    ? { ...fields, success: false, message: fields.error }
    : response;
}

/**
 * Names ending in 'Url' are called directly, because an async wrapper would turn their text into a
 * promise. erpDocPdfUrlFor doesn't end that way, so its result has to be awaited.
 */
const normalized = (name: string) => [
  name,
  name.endsWith('Url')
    ? (...args: unknown[]) => callErp(name, args)
    : async (...args: unknown[]) => _chatNorm(await callErp(name, args)),
];

/**
 * Cuts off surplus arguments and leaves the response as it is. With a count of 1,
 * erpDraftPdfUrl(7, false) passes only the 7, and the ERP client's default applies to the rest.
 */
const passedThrough = ([name, count]: [string, number]) => [
  name,
  (...args: unknown[]) => callErp(name, args.slice(0, count)),
];

/**
 * With the switch on, only the relay's names are used and the ERP client answers. With it off, the
 * relay's own functions are used, and the remaining methods go to the ERP client with limited
 * arguments.
 */
const switched = ERP_VIA_EXPRESS
  ? [...Object.keys(relay), ...Object.keys(PASS_THROUGH)].map(normalized)
  : [...Object.entries(relay), ...Object.entries(PASS_THROUGH).map(passedThrough)];

/**
 * The table is built once, when the module loads, so a later change of the switch would have no
 * effect. If a name were in several lists, the last would win, which puts ERP_ONLY first in rank.
 */
export const staff: StaffMethods = Object.fromEntries([...switched, ...ERP_ONLY.map(normalized)]);
