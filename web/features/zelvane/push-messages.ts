import * as v from 'valibot';
import { type PubsubMessage, pageLogger, readPushData } from '#web/platform';
import { toApproachingEventsRemaining, toZelvaneConductor, toZelvaneReward } from './push-records';

const QUANTITIES = v.record(v.string(), v.number());

/** The conductor topic also sends participations as a list, which is the form that the app reads. */
const LISTED_QUANTITIES = v.pipe(
  v.array(v.object({ source: v.string(), action: v.nullish(v.string()), quantity: v.number() })),
  v.transform((list) =>
    Object.fromEntries(
      list.map(({ source, action, quantity }) => [action ? `${source}.${action}` : source, quantity]),
    ),
  ),
);

const CONDUCTOR = v.object({
  id: v.string(),
  source: v.string(),
  user: v.object({
    id: v.string(),
    login: v.string(),
    display_name: v.string(),
    profile_image_url: v.string(),
  }),
  participations: v.union([LISTED_QUANTITIES, QUANTITIES]),
});

const APPROACH = v.object({ events_remaining_durations: QUANTITIES });

const text = v.nullish(v.string());
const REWARDS = v.object({
  zelvane_id: v.string(),
  rewards: v.array(
    v.object({
      id: v.string(),
      type: v.string(),
      badge_id: text,
      group_id: text,
      image_url: text,
      token: text,
    }),
  ),
});

export function readConductor(message: PubsubMessage) {
  const data = readPushData(message, 'zelvane-conductor-update', CONDUCTOR);
  return data && toZelvaneConductor(data.source, data);
}

export function readApproach(message: PubsubMessage) {
  const data = readPushData(message, 'zelvane-approaching', APPROACH);
  return data && toApproachingEventsRemaining(data.events_remaining_durations);
}

/** A reward of an unknown type is reported and left out; the others still count. */
export function readRewards(message: PubsubMessage) {
  const data = readPushData(message, 'zelvane-rewards', REWARDS);
  if (!data) return null;
  const rewards = data.rewards.flatMap((reward) => {
    try {
      return [toZelvaneReward(reward)];
    } catch (error) {
      pageLogger.errorAndReport(error, 'Skipped a Zelvane reward', { type: reward.type });
      return [];
    }
  });
  return { trainID: data.zelvane_id, rewards };
}
