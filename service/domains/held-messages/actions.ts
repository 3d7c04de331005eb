import { vodederMessageStatus, vodederQueue } from '#app/pubsub/topics';
import { messageLine } from '../../chat/lines';
import { moderatorsOf } from '../../chat/rules';
import type { ChatDraft, ServiceContext } from '../../part';
import { perWorld, type WorldUser } from '../../world';
import type { Finding } from './filter';

const HOLD_MS = 5 * 60_000;

export interface HeldMessage extends ChatDraft, Finding {
  sentAt: string;
  status: 'PENDING' | 'ALLOWED' | 'DENIED' | 'EXPIRED';
  resolver?: WorldUser;
  resolvedAt?: string;
}

/** Held messages by id, the oldest first. */
export const heldMessagesOf = perWorld(() => new Map<string, HeldMessage>());

const REASONS = {
  vodeder: 'VodeDerCaughtMessageReason',
  baseline: 'BaselineCaughtMessageReason',
  blockedterm: 'ChannelBlockedTermCaughtMessageReason',
};

/** Pushes a held message to the moderators, and its status to the sender. */
function announce({ world, publish }: ServiceContext, held: HeldMessage): void {
  const { id, status, user, channel, text, flagged } = held;
  const start = text.indexOf(flagged);
  const fragments = [
    { text: text.slice(0, start) },
    { text: flagged, vodeder: {} },
    { text: text.slice(start + flagged.length) },
  ];
  const data = {
    id,
    status,
    caught_message_reason: {
      reason: REASONS[held.kind],
      vodeder_failure: { category: held.category },
      blocked_term_failure: { includes_private_term: held.isPrivate },
    },
    message: {
      sent_at: held.sentAt,
      sender: { user_id: user.id, login: user.login, chat_color: user.chatColor },
      content: { text, fragments },
    },
  };
  for (const moderatorId of moderatorsOf(world, channel)) {
    publish(vodederQueue(moderatorId, channel.id), { type: 'caught_message', data });
  }
  publish(vodederMessageStatus(user.id, channel.id), { data: { message_id: id, status } });
}

export function holdMessage(service: ServiceContext, message: ChatDraft & Finding): void {
  const held: HeldMessage = {
    ...message,
    sentAt: new Date(service.world.now()).toISOString(),
    status: 'PENDING',
  };
  heldMessagesOf(service.world).set(held.id, held);
  announce(service, held);
}

/** Allows or denies a message; an allowed one is posted. False when it is decided already, or has expired. */
export function decideMessage(
  service: ServiceContext,
  held: HeldMessage,
  status: 'ALLOWED' | 'DENIED',
  resolver: WorldUser,
): boolean {
  const { world } = service;
  const { id, user, channel, text } = held;
  if (held.status !== 'PENDING') return false;
  const hasExpired = world.now() - Date.parse(held.sentAt) > HOLD_MS;
  const resolvedAt = new Date(world.now()).toISOString();
  Object.assign(held, hasExpired ? { status: 'EXPIRED' } : { status, resolver, resolvedAt });
  announce(service, held);
  if (hasExpired) return false;
  if (status === 'ALLOWED') service.sayInChat(channel.login, messageLine(world, user, channel, text, { id }));
  return true;
}
