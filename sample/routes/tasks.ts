/*
 * Keeps one shared list of tasks and reminders and lets staff read, add, finish and delete
 * entries. Each handler fetches the list through `tasksOf(shop)` and works on it in place, so a
 * new task shows in the next read. Finishing and deleting both go through `find`, which ends in a
 * 404 for an unknown id.
 */
import type { FastifyInstance } from 'fastify';

import { HOUR, localDay, localTime, MINUTE } from '../care/time';
import { refuse, storefrontStaff, text, type Body } from '../router';
import { shopData, type ShopState } from '../state';

type Task = Body & { id: number; done: boolean };

const tasksOf = shopData((shop): Task[] => {
  const now = shop.now();
  const seeds: Body[] = [
    {
      title: 'Call the courier about the Dubai parcel',
      kind: 'reminder',
      due_at: localTime(now - 40 * MINUTE),
    },
    {
      title: 'Count the stand before closing',
      kind: 'reminder',
      due_at: localTime(now + 3 * HOUR),
    },
    {
      title: 'Send the bridal quotation to Mehta & Daughters',
      assignee: 'Ritu Kapoor',
      detail: 'With the Aurelia sets',
      due_at: `${localDay(now, 1)} 10:00:00`,
    },
    { title: 'Reprint the tags for tray 4', assignee: 'Dev Patel' },
    { title: 'Collect the exhibitor badges', done: true, due_at: `${localDay(now, -2)} 16:00:00` },
  ];
  // The seed is spread last, so its own `kind` or `done` beats the defaults. Ids run from 501 to
  // 505.
  return seeds.map((seed, index) => ({ id: 501 + index, kind: 'task', done: false, ...seed }));
});

/** The staff's shared tasks and reminders. */
export function tasks(shop: ShopState, app: FastifyInstance) {
  const staff = storefrontStaff(shop, app, 'appointments');
  const find = (id?: string) =>
    tasksOf(shop).find((task) => String(task.id) === id) ?? refuse('There is no such task.', 404);

  staff.get('/app-tasks', ({ query }) => ({
    tasks: tasksOf(shop).filter(({ done }) => done === (query.done === '1')),
  }));
  staff.post('/app-tasks', ({ body }) => {
    if (!text(body.title)) refuse('A task needs a title.');
    // `id` and `done` come after the body, so a client cannot choose them.
    const task = { ...body, id: shop.newId(), done: false };
    tasksOf(shop).unshift(task);
    return { task };
  });
  staff.post('/app-tasks/:id/done', ({ params }) => void (find(params.id).done = true));
  staff.delete('/app-tasks/:id', ({ params }) => {
    // `find` refuses an unknown id before `splice` runs; an index of -1 would remove the last
    // task.
    tasksOf(shop).splice(tasksOf(shop).indexOf(find(params.id)), 1);
  });
}
