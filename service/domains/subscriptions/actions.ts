/*
 * Carries out subscriptions and gifts once they are to be granted, with everything that follows
 * from them. `grantSubscription` changes the world and tells the subscriber's app; both a
 * subscription of one's own and a gift go through it. The functions around it add the chat line,
 * sub goal, drops and other credits, which go to whoever subscribes or gives, not to a gift's
 * recipient.
 */
import { randomUUID } from 'node:crypto';
import { ANONYMOUS_GIFTER_ID } from '#app/chat/events';
import { mysteryGiftPurchase, userEmoteEntitlements, userSubscribe } from '#app/pubsub/topics';
import { eventLine } from '../../chat/lines';
import type { ServiceContext } from '../../part';
import { giftPayload } from '../../push/payloads';
import { emoteSetId, grantEmote, grantEmoteModifiers, type WorldUser } from '../../world';
import { addMonths } from '../commerce';
import { creditSubGoal } from '../creator-goals';
import { creditDrops } from '../drops';
import { rankGifts } from '../leaderboards';
import { sayInSharedChat } from '../shared-chat';
import { contribute } from '../zelvane';
import { emotesOfTier, MODIFIERS, tierName } from './catalogue';
import { type Subscription, setSubscription, subscriptionOf, TIERS } from './state';

/**
 * Has the full shape of a user, so the gift functions can take it as the gifter and read its id
 * and names like anybody's.
 */
export const ANONYMOUS_GIFTER: WorldUser = {
  __typename: 'User',
  id: ANONYMOUS_GIFTER_ID,
  login: 'anonymous_gifter',
  displayName: 'Anonymous',
  chatColor: '',
  chatBadges: [],
  stream: null,
};

/** Starts or changes a subscription, and tells the subscriber's app of it and of its emotes. */
export function grantSubscription(
  { world, publish }: ServiceContext,
  user: WorldUser,
  channel: WorldUser,
  subscription: Subscription,
): void {
  // The world is changed before the messages below are published, so an app that asks again on
  // hearing them gets the new state.
  setSubscription(world, user, channel, subscription);
  grantEmoteModifiers(world, user, channel, MODIFIERS[subscription.tier]);
  const owner = { id: channel.id, login: channel.login, display_name: channel.displayName };
  // A higher tier includes the emotes of those below it. Tiers are strings and compare as text,
  // which agrees with their numeric order only while they all have the same number of digits.
  const sets = TIERS.filter((tier) => tier <= subscription.tier).map((tier) => {
    const emotes = emotesOfTier(world, channel, tier);
    // Tier 1's come with the subscription itself.
    if (tier !== '1000') for (const { id } of emotes) grantEmote(world, user, id);
    return {
      id: emoteSetId(channel, tier),
      owner,
      emotes: emotes.map(({ id, token, type }) => ({ id, token, type })),
    };
  });
  publish(userSubscribe(user.id), { type: 'user-subscribed', channel_id: channel.id });
  publish(userEmoteEntitlements(user.id), { action: 'GRANT', user_id: user.id, emote_sets: sets });
}

/** A subscription of the user's own, announced in chat. */
export function subscribe(
  service: ServiceContext,
  user: WorldUser,
  channel: WorldUser,
  subscription: Subscription,
): void {
  grantSubscription(service, user, channel, subscription);
  creditDrops(service, user, channel, { type: 'SUB', amount: 1 });
  const { tier, purchasedWithAurix } = subscription;
  const plan = { 'sub-plan': purchasedWithAurix ? 'Aurix' : tier, 'sub-plan-name': tierName(tier) };
  // `creditSubGoal` does two things here: it credits the goal and returns what the chat line says
  // about it. It must run once per subscription, and before the line is built.
  const params = { ...plan, ...creditSubGoal(service, user, channel, 1) };
  sayInSharedChat(service, channel, eventLine(service.world, user, channel, 'sub', params));
  contribute(service, user, channel, 'sub', 1);
}

/**
 * Calls `grantSubscription` rather than `subscribe`, so the recipient neither announces a
 * subscription nor earns credits for it.
 */
function grantGift(service: ServiceContext, recipient: WorldUser, channel: WorldUser): void {
  // Counts from the world's clock, which the other dates in the world follow too.
  const paidUntil = addMonths(service.world.now(), 1);
  grantSubscription(service, recipient, channel, { tier: '1000', platform: 'WEB', isGift: true, paidUntil });
}

export function giveToViewer(
  service: ServiceContext,
  gifter: WorldUser,
  channel: WorldUser,
  recipient: WorldUser,
): void {
  // The recipient has the subscription before chat hears of it. Ranking, drops, goal and
  // contribution each count 1 for the gifter.
  grantGift(service, recipient, channel);
  rankGifts(service, gifter, channel, 1);
  creditDrops(service, gifter, channel, { type: 'SUB', amount: 1 });
  const params = {
    'recipient-id': recipient.id,
    'recipient-user-name': recipient.login,
    'recipient-display-name': recipient.displayName,
    'gift-months': 1,
    'sub-plan': 1000,
    ...creditSubGoal(service, gifter, channel, 1),
  };
  sayInSharedChat(service, channel, eventLine(service.world, gifter, channel, 'subgift', params));
  contribute(service, gifter, channel, 'gift', 1);
}

/** Gives a month of tier 1 to `count` chatters who have none, or to as many as there are. */
export function giveToCommunity(
  service: ServiceContext,
  gifter: WorldUser,
  channel: WorldUser,
  count: number,
  id: string = randomUUID(),
): void {
  const { world } = service;
  // The announcement and the credits use the number of gifts bought. If 5 are bought and only 3
  // chatters lack a subscription, they still say 5, and 3 are granted.
  service.publish(mysteryGiftPurchase(channel.id), giftPayload(id, gifter, count));
  const params = {
    'mass-gift-count': count,
    'sub-plan': '1000',
    ...creditSubGoal(service, gifter, channel, count),
  };
  sayInSharedChat(service, channel, eventLine(world, gifter, channel, 'submysterygift', params));
  rankGifts(service, gifter, channel, count);
  contribute(service, gifter, channel, 'gift', count);
  creditDrops(service, gifter, channel, { type: 'SUB', amount: count });
  // The list is complete before the first gift is granted, so the loop doesn't alter it. The
  // gifter is left out even without a subscription.
  const without = world.chatters().filter((user) => user !== gifter && !subscriptionOf(world, user, channel));
  // Takes recipients in the order in which `chatters` lists them. `slice` simply ends early when
  // there are fewer than `count`, and no chat line is sent here for each one.
  for (const recipient of without.slice(0, count)) grantGift(service, recipient, channel);
}
