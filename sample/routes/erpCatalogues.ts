/*
 * Stores catalogues that staff put together, with an optional PDF, and carries the chat through
 * which one can be passed on. A catalogue is saved whole but listed as a summary, and the PDF is
 * fetched through its own address. For the chat, a file is uploaded first to get a url, a
 * conversation is opened or found again, and messages are then posted to it. Catalogues and
 * conversations are two arrays per shop that all handlers share.
 */
import type { FastifyInstance } from 'fastify';

import { erp, refuse, text, type Body } from '../router';
import { shopData, type ShopState } from '../state';

/**
 * The owner is user_id, which decides whose list shows the catalogue. The items are kept as they
 * were sent, without a check of their contents.
 */
interface SavedCatalogue {
  id: number;
  user_id: number;
  name: string;
  date: string;
  file_name: string;
  items: unknown[];
  /** Where the shop keeps the PDF, if one was sent. */
  upload?: string;
}

/** Newest first. */
const erpCataloguesOf = shopData((): SavedCatalogue[] => []);

/** The staff's conversations, each between two people. */
const teamChatOf = shopData((): { id: number; members: number[]; messages: Body[] }[] => []);

const ROOT = '/api/erpapp/catalogues';

/**
 * Takes the items and the storage key out of the answer, leaving a count and an address. The
 * address is empty if no PDF was sent, so callers can test for it.
 */
const summaryOf = ({ items, upload, ...catalogue }: SavedCatalogue) => ({
  ...catalogue,
  count: items.length,
  file_url: upload ? `${ROOT}/${catalogue.id}/pdf` : '',
});

/** The catalogues that staff save on the ERP, and as much team chat as sending one needs. */
export function erpCatalogues(shop: ShopState, app: FastifyInstance) {
  const office = erp(shop, app);
  // Both arrays are fetched once, when the routes are set up. Handlers must change them in place
  // with unshift, splice or push, since assigning a new array would not reach the other handlers.
  const catalogues = erpCataloguesOf(shop);
  const conversations = teamChatOf(shop);
  const find = (id?: string) =>
    catalogues.find((one) => String(one.id) === id) ?? refuse('There is no such catalogue.', 404);

  office.get(ROOT, ({ user, query }) => ({
    catalogues: catalogues.filter(({ user_id }) => query.all || user_id === user.id).map(summaryOf),
  }));

  office.post(ROOT, ({ user, body }) => {
    const pdf = text(body.pdfDataUrl);
    // Properties are evaluated from top to bottom, so a missing name is refused before the PDF is
    // stored and leaves no stray file behind.
    const catalogue = {
      id: shop.newId(),
      user_id: user.id,
      name: text(body.name) || refuse('A catalogue needs a name.'),
      date: new Date(shop.now()).toISOString(),
      file_name: text(body.file_name),
      items: Array.isArray(body.items) ? body.items : [],
      upload: pdf ? shop.storeFile(pdf) : undefined,
    };
    // Goes to the front, which keeps the newest first without sorting.
    catalogues.unshift(catalogue);
    return summaryOf(catalogue);
  });

  office.get(`${ROOT}/:id`, ({ params }) => {
    const catalogue = find(params.id);
    return { catalogue: { ...summaryOf(catalogue), items: catalogue.items } };
  });

  office.get(`${ROOT}/:id/pdf`, ({ params, reply }) => {
    const file = shop.files.get(find(params.id).upload ?? '') ?? refuse('There is no PDF.', 404);
    void reply.type('application/pdf');
    return file.data;
  });

  office.delete(`${ROOT}/:id`, ({ params }) => {
    // An unknown id is refused inside find, before the splice. Otherwise indexOf would give -1 and
    // the splice would remove the last catalogue.
    catalogues.splice(catalogues.indexOf(find(params.id)), 1);
  });

  office.get('/api/chat/users', ({ user }) => ({
    users: shop.staff.filter(({ id }) => id !== user.id).map(({ id, name }) => ({ id, name })),
  }));

  office.post('/api/chat/upload', ({ body }) => {
    const file = text(body.dataUrl);
    // Only a data URL is stored, and any other text is refused.
    return { url: file.startsWith('data:') ? shop.storeFile(file) : refuse('There is no file.') };
  });

  office.post('/api/chat/conversations', ({ user, body }) => {
    const other =
      shop.staff.find(({ id }) => id === Number(body.user_id)) ??
      refuse('There is no such user.', 404);
    const members = [user.id, other.id];
    // The order of the members does not matter: if 5 opened the conversation with 9, then 9
    // opening one with 5 gets the same id back.
    const known = conversations.find((one) => members.every((id) => one.members.includes(id)));
    const conversation = known ?? { id: shop.newId(), members, messages: [] };
    if (!known) conversations.push(conversation);
    return { conversation_id: conversation.id };
  });

  office.post('/api/chat/conversations/:id/messages', ({ user, params, body }) => {
    // Membership is part of the search, so staff outside the conversation get the same 404 as for
    // an unknown id.
    const conversation =
      conversations.find(
        ({ id, members }) => String(id) === params.id && members.includes(user.id),
      ) ?? refuse('There is no such conversation.', 404);
    // The id and the sender come after the spread, so the body cannot set them.
    const message = { ...body, id: shop.newId(), sender_id: user.id };
    conversation.messages.push(message);
    return { message };
  });
}
