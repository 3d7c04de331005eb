/*
 * Handles a resubscription from the renewal to its announcement in chat. Renewing records the
 * months and stores a notification with a fresh token under the viewer and the channel. Sharing
 * has to present that token; it then removes the notification and says the line in chat.
 */
import { randomUUID } from 'node:crypto';
import { userSubscribe } from '#app/pubsub/topics';
import { eventLine } from '../../chat/lines';
import { admitMessage } from '../../chat/rules';
import type { ServiceContext } from '../../part';
import { perWorld, type World, type WorldUser } from '../../world';

interface Tenure {
  cumulativeTenureMonths: number;
  streakTenureMonths: number;
}

const notificationsOf = perWorld(() => new Map<string, Tenure & { id: string; token: string }>());
const keyOf = (viewer: WorldUser, channel: WorldUser) => `${viewer.id}:${channel.id}`;

export const resubNotificationOf = (world: World, viewer: WorldUser, channel: WorldUser) =>
  notificationsOf(world).get(keyOf(viewer, channel)) ?? null;

/** Renews a subscription, with the right to announce that once. */
export function renewSubscription(
  service: ServiceContext,
  viewer: WorldUser,
  channel: WorldUser,
  tenure: Tenure,
): void {
  const { world } = service;
  // The viewer's channels are copied into a new map with this one set. A viewer without
  // subscriptions starts from an empty map.
  world.subscriptions.set(
    viewer.id,
    new Map(world.subscriptions.get(viewer.id)).set(channel.id, tenure.cumulativeTenureMonths),
  );
  // A second renewal replaces the notification, so the earlier token stops working even if it was
  // never shared.
  notificationsOf(world).set(keyOf(viewer, channel), { ...tenure, id: randomUUID(), token: randomUUID() });
  service.publish(userSubscribe(viewer.id), { type: 'user-subscribed', channel_id: channel.id });
}

export interface ResubShare {
  tokenID: string;
  includeStreak: boolean;
  message?: string | null;
}

/** Spends the token and says the resub line in chat. A message that the room doesn't admit spends nothing. */
export function shareResub(
  service: ServiceContext,
  user: WorldUser,
  channel: WorldUser,
  share: ResubShare,
): boolean {
  const { world } = service;
  const notification = resubNotificationOf(world, user, channel);
  if (notification?.token !== share.tokenID) return false;
  // An empty message counts as none: it skips the room's check and the line goes out without text.
  const text = share.message || undefined;
  if (text && admitMessage(service, { id: randomUUID(), user, channel, text })) return false;
  // The notification goes only after the message is admitted, so a refused one can be reworded and
  // sent with the same token.
  notificationsOf(world).delete(keyOf(user, channel));
  // For 12 months with a streak of 5, sharing the streak gives should-share-streak 1 and
  // streak-months 5. Without it the flag is 0 and streak-months is left out.
  const params = {
    'cumulative-months': notification.cumulativeTenureMonths,
    'sub-plan': 1000,
    'should-share-streak': Number(share.includeStreak),
    ...(share.includeStreak && { 'streak-months': notification.streakTenureMonths }),
  };
  service.sayInChat(channel.login, eventLine(world, user, channel, 'resub', params, text));
  return true;
}
