/** A business's website, and its marketing content. */
import { obreq } from './core';
import { businessReads, get, post, queries, reads } from './requests';
import type { Id } from '../reading';

type Kind = 'product' | 'category' | 'slider';

/**
 * Fixes the kind once and returns the save method for it. `fields` is spread last, so a `kind` key
 * in it would override the fixed one.
 */
const saveOf = (kind: Kind) => (fields: object) => post('/api/sitecms/save', { kind, ...fields });
/**
 * Deletes through the save endpoint: 'product' with business 3 and id 7 posts { kind: 'product',
 * action: 'delete', business: 3, id: 7 }.
 */
const deleteOf = (kind: Kind) => (business: Id, id: Id) =>
  post('/api/sitecms/save', { kind, action: 'delete', business, id });

export const content = {
  ...reads({ contentSchedules: '/api/content/schedules' }),
  ...queries({
    siteCmsProducts: '/api/sitecms/products',
    siteCmsCategories: '/api/sitecms/categories',
    siteCmsComments: '/api/sitecms/comments',
    siteCmsOrders: '/api/sitecms/orders',
    publishQueue: '/api/content/publish-queue',
    mediaGallery: '/api/content/media-gallery',
  }),
  ...businessReads({
    siteCmsSliders: '/api/sitecms/sliders',
    contentFeed: '/api/content/feed',
  }),

  siteCmsSaveProduct: saveOf('product'),
  siteCmsDeleteProduct: deleteOf('product'),
  siteCmsSaveCategory: saveOf('category'),
  siteCmsDeleteCategory: deleteOf('category'),
  siteCmsSaveSlider: saveOf('slider'),
  siteCmsDeleteSlider: deleteOf('slider'),
  siteCmsCommentAction: (business: Id, id: Id, action: string) =>
    post('/api/sitecms/comments', { business, id, action }),
  // `fields` comes last, so it must not contain its own `business` or `id`, which would redirect
  // the update.
  siteCmsUpdateOrder: (business: Id, id: Id, fields: object) =>
    post('/api/sitecms/orders', { business, id, ...fields }),
  // Calls `obreq` directly to send a DELETE, with the ids in the query and no body.
  siteCmsDeleteOrder: (business: Id, id: Id) =>
    obreq('/api/sitecms/orders', { method: 'DELETE', query: { business, id } }),

  // Undefined, 0 and an empty id all become null, and null values are left out of the query, so
  // the feed is then requested without a business.
  marketingFeed: (businessId?: Id | null) =>
    get('/api/marketing/feed', { business_id: businessId || null }),
  updateTopicStatus: (id: Id, status: string) =>
    post('/api/marketing', { action: 'topic-update', id, status }),
};
