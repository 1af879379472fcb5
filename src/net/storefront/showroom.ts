/** The assistant, the chat with the showroom, the app's users and the exhibition counter. */
import { path, qs } from '../path';
import type { Id } from '../reading';
import { get, post, remove } from './core';

export const showroom = {
  assistantChat: (message: string) => post('/assistant/chat', { message }),
  assistantHistory: () => get('/assistant/history'),
  assistantClear: () => post('/assistant/clear'),

  /** Messages after the last one seen. */
  custChat: (after: Id = 0) => get(`/chat${qs({ after })}`),
  custChatSend: (message: {
    kind: string;
    body: string;
    attachment_url?: string;
    attachment_name?: string;
    meta?: unknown;
    correlation_id?: string;
  }) => post('/chat/send', message),
  custChatUpload: (file: { dataUrl: string; filename: string; mime: string }) =>
    post('/chat/upload', file),
  custChatTranslate: (text: string, to = 'en') => post('/chat/translate', { text, to }),
  buyingSuggestion: async (name: string | null | undefined, per = 20) => {
    const customer = name?.trim();
    if (!customer) return { success: false };
    return get(`/ai/buying-suggestion${qs({ customer, per })}`);
  },

  appUsers: () => get('/app-users'),
  appUserSave: (user: {
    id?: Id;
    name: string;
    email: string;
    phone: string;
    is_admin: boolean | 0 | 1;
    /** Empty keeps the one in use. */
    password: string;
    /** 0 for none. */
    group_id: Id;
  }) => post('/app-users', user),
  appUserDelete: (id: Id) => remove(path`/app-users/${id}`),
  appUserScreens: (id: Id) => get(path`/app-users/${id}/screens`),
  appUserScreensSave: (id: Id, grants: { screens: unknown; group_id?: Id }) =>
    post(path`/app-users/${id}/screens`, grants),
  appUserScreensReset: (id: Id) => post(path`/app-users/${id}/screens/reset`),
  appUserGroups: () => get('/app-user-groups'),
  appUserGroupSave: (form: object) => post('/app-user-groups', form),
  appUserGroupDelete: (id: Id) => remove(path`/app-user-groups/${id}`),

  exhibitionProducts: (q: string) => get(`/exhibition/products${qs({ q })}`),
  exhibitionCustomers: (q: string) => get(`/exhibition/customers${qs({ q })}`),
  createExhibitionCustomer: (customer: { name: string; phone: string; email: string }) =>
    post('/exhibition/customer', customer),
  exhibitionGenerate: (document: {
    type: string;
    status: string;
    customer_id: Id | null;
    customer_name: string;
    customer_phone: string;
    customer_email: string;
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
  }) => post('/exhibition/generate', document),
  exhibitionDoc: (id: Id) => get(path`/exhibition/doc/${id}`),
  exhibitionDocs: (type?: string) => get(`/exhibition/docs${qs({ type })}`),
  exhibitionDocStatus: (id: Id, status: string) =>
    post(path`/exhibition/doc/${id}/status`, { status }),
};
