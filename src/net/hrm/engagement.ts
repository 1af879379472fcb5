/** The feed, announcements, policies, polls and rewards. */
import { encodeComponent } from '@/lib/uri';

import { get, post, posts, reads } from './requests';
import { path } from '../path';
import type { Id } from '../reading';

/**
 * Several paths serve both a read and a write, such as `/polls`-style lists beside `/incidents`,
 * where `incidents` reads and `incidentCreate` posts. Changing one path means checking its
 * partner.
 */
export const engagement = {
  ...reads({
    announcementsAck: '/announcements-ack',
    announcementDepartments: '/announcement-departments',
    policies: '/policies',
    orgChart: '/org-chart',
    pulse: '/pulse',
    incidents: '/incidents',
    polls: '/polls',
    myPoints: '/my-points',
    rewards: '/rewards',
    myRedemptions: '/my-redemptions',
    myBadges: '/my-badges',
    wellnessToday: '/wellness-today',
    celebrations: '/celebrations',
  }),
  ...posts({
    feedCreate: '/feed',
    announcementCreate: '/announcements',
    incidentCreate: '/incidents',
    kudosGive: '/kudos',
  }),

  // A `before_id` of 0 is dropped from the query, so `feed(20, 0)` asks for `/feed?limit=20`.
  feed: (limit?: number, before_id?: Id) => get('/feed', { limit, before_id }),
  feedReact: (id: Id, emoji: string) => post(path`/feed/${id}/react`, { emoji }),
  feedComments: (id: Id) => get(path`/feed/${id}/comments`),
  feedComment: (id: Id, body: string) => post(path`/feed/${id}/comments`, { body }),
  announcementAck: (id: Id) => post(path`/announcements/${id}/ack`),
  policy: (id: Id) => get(path`/policies/${id}`),
  policySign: (id: Id, signature_svg: string) =>
    post(path`/policies/${id}/sign`, { signature_svg }),
  pulseRespond: (id: Id, score: number, comment?: string) =>
    post(path`/pulse/${id}/respond`, { score, comment }),
  // The text is encoded here because the query builder escapes only `&` and `#`: 'pay & leave'
  // becomes `pay%20%26%20leave`. The `q &&` leaves an empty search empty, so it is dropped.
  kb: (q?: string) => get('/kb', { q: q && encodeComponent(q) }),
  pollVote: (id: Id, option_ids: readonly Id[]) => post(path`/polls/${id}/vote`, { option_ids }),
  kudos: (limit?: number) => get('/kudos', { limit }),
  pointsLeaderboard: (limit?: number) => get('/points-leaderboard', { limit }),
  rewardRedeem: (id: Id) => post(path`/rewards/${id}/redeem`),
  // A mood of 0 is still sent, since body fields are not filtered as query values are; only an
  // empty note is left out.
  wellnessCheckin: (mood: string | number, note?: string) =>
    post('/wellness', { mood, ...(note && { note }) }),
};
