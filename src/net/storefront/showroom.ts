/** The assistant, the chat with the showroom, the app's users and the exhibition counter. */
import { get, post, remove } from './core';
import { path, qs } from '../path';
import type { Id } from '../reading';

/**
 * Bodies are sent just as they are passed in, so the field names in these types are those the
 * server receives and can't be renamed here alone.
 */
export const showroom = {
  assistantChat: (message: string) =>
    post<'reply' | 'text' | 'answer' | 'products' | 'quotation'>('/assistant/chat', { message }),
  assistantHistory: () => get<'messages'>('/assistant/history'),
  assistantClear: () => post('/assistant/clear'),

  /** Messages after the last one seen. */
  custChat: (after: Id = 0) => get<'messages'>(`/chat${qs({ after })}`),
  custChatSend: (message: {
    kind: string;
    body: string;
    attachment_url?: string;
    attachment_name?: string;
    meta?: unknown;
    correlation_id?: string;
  }) => post<never>('/chat/send', message),
  // This endpoint takes `dataUrl` in camel case, unlike the `data_url` of shareDocUpload in
  // orders.ts.
  custChatUpload: (file: { dataUrl: string; filename: string; mime: string }) =>
    post<'url' | 'transcript'>('/chat/upload', file),
  custChatTranslate: (text: string, to = 'en') =>
    post<'ok' | 'text'>('/chat/translate', { text, to }),
  // Trims the name first, so ' Ann ' asks for customer=Ann. A missing or blank name gives a bare
  // failure without a request. That result has no message, so a caller that shows one needs its
  // own text. Being async, the method returns a promise in this case too.
  buyingSuggestion: async (name: string | null | undefined, per = 20) => {
    const customer = name?.trim();
    if (!customer) return { success: false };
    return get<'based_on_history' | 'new_arrivals'>(
      `/ai/buying-suggestion${qs({ customer, per })}`,
    );
  },

  appUsers: () => get<'users'>('/app-users'),
  // Saving and deleting name the same response field as appUsers, so a caller can read the users
  // from any of the three.
  appUserSave: (user: {
    id?: Id;
    name: string;
    email: string;
    phone: string;
    /**
     * Takes a boolean as well as the numbers 0 and 1, and passes on whichever it gets.
     */
    is_admin: boolean | 0 | 1;
    /** Empty keeps the current password. */
    password: string;
    /** 0 for none. */
    group_id: Id;
  }) => post<'users'>('/app-users', user),
  appUserDelete: (id: Id) => remove<'users'>(path`/app-users/${id}`),
  appUserScreens: (id: Id) => get<'is_admin' | 'groups'>(path`/app-users/${id}/screens`),
  // Reading, saving and resetting share the response fields `is_admin` and `groups`, so one reader
  // can handle the three.
  appUserScreensSave: (id: Id, grants: { screens: unknown; group_id?: Id }) =>
    post<'is_admin' | 'groups'>(path`/app-users/${id}/screens`, grants),
  // A POST without a body. Only the end of its path sets it apart from saving, which needs the
  // grants.
  appUserScreensReset: (id: Id) =>
    post<'is_admin' | 'groups'>(path`/app-users/${id}/screens/reset`),
  appUserGroups: () => get<'groups'>('/app-user-groups'),
  appUserGroupSave: (form: object) => post<'groups'>('/app-user-groups', form),
  appUserGroupDelete: (id: Id) => remove<'groups'>(path`/app-user-groups/${id}`),

  // With an empty search text the parameter is left out, as `qs` drops empty values.
  exhibitionProducts: (q: string) => get<'items'>(`/exhibition/products${qs({ q })}`),
  exhibitionCustomers: (q: string) => get<'customers'>(`/exhibition/customers${qs({ q })}`),
  // The endpoint is singular here, while the search above uses the plural.
  createExhibitionCustomer: (customer: { name: string; phone: string; email: string }) =>
    post<'customer'>('/exhibition/customer', customer),
  // The customer may have no id. Name, phone and email are required in either case, so the
  // document can be made from them.
  exhibitionGenerate: (document: {
    type: string;
    status: string;
    customer_id: Id | null;
    customer_name: string;
    customer_phone: string;
    customer_email: string;
    /**
     * Applies to the document as a whole; each item has a discount of its own besides.
     */
    discount: number;
    tax_percent: number;
    notes: string;
    items: readonly {
      id: Id;
      name: string;
      code: string;
      price: number;
      qty: number;
      discount: number;
      remarks: string;
    }[];
  }) => post<'doc'>('/exhibition/generate', document),
  exhibitionDoc: (id: Id) => get<'doc'>(path`/exhibition/doc/${id}`),
  // Without a type there is no filter in the request.
  exhibitionDocs: (type?: string) => get<'docs'>(`/exhibition/docs${qs({ type })}`),
  exhibitionDocStatus: (id: Id, status: string) =>
    post<'status'>(path`/exhibition/doc/${id}/status`, { status }),
};
