/*
 * Works out why an account may not chat in a channel, and changes the facts behind that answer.
 * Suspensions are stored per world as end times and simply run out by comparison with the world's
 * clock; verification rules live in the channel's own chat settings. `restrictedReasonsOf` reads
 * both on each call, so nothing has to be cleared when a suspension ends.
 */
import { channelFLCIssued, userFLCIssued } from '#app/pubsub/topics';
import { mayModerate } from '../../chat/rules';
import type { ServiceContext } from '../../part';
import { perWorld, type World, type WorldUser } from '../../world';
import { chatSettingsOf } from '../chat';

/** "CHAT" keeps a viewer from chatting anywhere; "STREAMING" closes a channel's chat. */
type Consequence = 'CHAT' | 'STREAMING';

/** When each suspension ends, by consequence and user id. */
const suspensionsOf = perWorld(() => new Map<string, number>());

export function addSuspension(world: World, user: WorldUser, kind: Consequence, seconds: number): number {
  // A new suspension replaces the old end, even with an earlier one. Lifting with 0 seconds relies
  // on this.
  const endsAt = world.now() + seconds * 1000;
  suspensionsOf(world).set(`${kind}:${user.id}`, endsAt);
  return endsAt;
}

/** Suspends a viewer or a channel and pushes the news. 0 seconds lift a suspension. */
export function suspend(service: ServiceContext, user: WorldUser, kind: Consequence, seconds: number): void {
  // Stored before publishing, so a client that reacts by asking again gets the new state. Lifting
  // sends the same message, with an `expires_at` that is already reached.
  const endsAt = addSuspension(service.world, user, kind, seconds);
  const data = { consequence_type: kind, expires_at: new Date(endsAt).toISOString() };
  if (kind === 'CHAT') service.publish(userFLCIssued(user.id), { type: 'user-flc-update', data });
  else service.publish(channelFLCIssued(user.id), { type: 'channel-flc-update', data });
}

export function requireVerification(channel: WorldUser, rules: { email?: boolean; phone?: boolean }): void {
  // The other chat settings are kept, but both verification modes are overwritten: an omitted rule
  // becomes NONE.
  channel.chatSettings = {
    ...(channel.chatSettings as object | undefined),
    accountVerificationOptions: {
      emailVerificationMode: rules.email ? 'ALL' : 'NONE',
      phoneVerificationMode: rules.phone ? 'ALL' : 'NONE',
      isModeratorExempt: true,
    },
  };
}

/** Why a user's account may not chat in a channel. */
export function restrictedReasonsOf(world: World, user: WorldUser, channel: WorldUser): string[] {
  const isSuspended = ({ id }: WorldUser, kind: Consequence) =>
    (suspensionsOf(world).get(`${kind}:${id}`) ?? 0) > world.now();
  const rules = chatSettingsOf(channel, world).accountVerificationOptions;
  // Moderators are exempt from the verification rules only; the suspensions do not go through this
  // test.
  const isAsked = (mode: string) => mode === 'ALL' && !mayModerate(world, user, channel);
  const reasons = {
    USER_HAS_CHAT_CONSEQUENCE: isSuspended(user, 'CHAT'),
    CHANNEL_HAS_CONSEQUENCE: isSuspended(channel, 'STREAMING'),
    VERIFIED_PHONE_NUMBER_ONLY: isAsked(rules.phoneVerificationMode) && !user.isPhoneNumberVerified,
    VERIFIED_EMAIL_ONLY: isAsked(rules.emailVerificationMode) && !user.isEmailVerified,
  };
  // Keeps the order of the keys above, which matters to callers that take only the first reason.
  return Object.entries(reasons).flatMap(([reason, applies]) => (applies ? reason : []));
}
