/** Customers' requests to the showroom, and its replies. */
import { HOUR, localTime } from './time';
import { shopData, type ShopState } from '../state';

interface Asked {
  kind: string;
  subject: string;
  body: string;
}

/**
 * An answer and its time are set together: answered_at stays null until there is an answer.
 */
interface ShowroomRequest extends Asked {
  id: number;
  customer: number;
  status: 'new' | 'working' | 'answered' | 'declined';
  created_at: string;
  answer: string;
  answered_at: string | null;
}

/**
 * Both delays count from the moment of asking, so VIEWING has to be the shorter one. Otherwise
 * "working" would overwrite "answered".
 */
const VIEWING = 6_000;
export const ANSWERING = 20_000;

/**
 * The key is the kind of request; askShowroom has a general reply for other kinds.
 */
const ANSWERS: Record<string, string> = {
  quotation: 'Ritu is preparing your quotation; you will have it today.',
  price: 'Your rates are on each piece. From ten pieces we can take off another 2%.',
  appointment: 'We would be glad to see you. Tomorrow at 11:00 or 15:00 is free.',
  callback: 'Ritu will call you within the hour.',
  ledger: 'We have asked our accounts desk to link your account.',
};

/** Newest first. */
export const showroomRequestsOf = shopData((shop): ShowroomRequest[] => {
  // A seeded answer is dated two hours after its question: asked 52 hours ago, answered 50 hours
  // ago. An answered seed therefore needs at least 2 hours, or its answer would lie in the future.
  const seed = (
    id: number,
    hours: number,
    asked: Asked,
    status: ShowroomRequest['status'],
    answer = '',
  ) => ({
    id,
    customer: 101,
    ...asked,
    status,
    answer,
    created_at: localTime(shop.now() - hours * HOUR),
    answered_at: answer ? localTime(shop.now() - (hours - 2) * HOUR) : null,
  });
  // The seeds are written in the order of the list, from 3 to 220 hours ago, as nothing sorts
  // them. New requests keep that order by going to the front.
  return [
    seed(
      603,
      3,
      {
        kind: 'quotation',
        subject: 'Twelve pairs of studs for the wedding season',
        body: 'Half a carat a pair, 18K white, screw backs.',
      },
      'working',
    ),
    seed(
      602,
      52,
      { kind: 'appointment', subject: 'A slot at Mumbai Trade Week', body: '' },
      'answered',
      'You are booked for 10:00 on the second day, at stand B14.',
    ),
    seed(
      601,
      220,
      { kind: 'price', subject: 'Last year’s rate on tennis bracelets?', body: '' },
      'declined',
      'Gold has risen too far for that, but we can hold today’s rate for a week.',
    ),
  ];
});

/** Adds a request, which is marked as seen and later answered. */
export function askShowroom(shop: ShopState, customer: number, asked: Asked) {
  const request: ShowroomRequest = {
    id: shop.newId(),
    customer,
    ...asked,
    status: 'new',
    created_at: localTime(shop.now()),
    answer: '',
    answered_at: null,
  };
  showroomRequestsOf(shop).unshift(request);
  // Changes the request in place, since the list and the caller hold this same object. The event
  // follows the change and carries only the id, so whoever reads the request on hearing it finds
  // the new status.
  const update = (change: Partial<ShowroomRequest>) => {
    Object.assign(request, change);
    shop.emit(customer, 'customer:status', { kind: 'request', id: request.id });
  };
  shop.after(VIEWING, () => update({ status: 'working' }));
  shop.after(ANSWERING, () => {
    const answer = ANSWERS[asked.kind] ?? 'Thank you. We are on it and will be in touch today.';
    update({ status: 'answered', answer, answered_at: localTime(shop.now()) });
  });
  return request;
}
