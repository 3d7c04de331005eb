/*
 * Keeps the unban requests and settings of each channel and moves a request from PENDING to
 * approved, denied or cancelled. `obstacleOf` holds the rules for who may ask, and `createRequest`
 * applies them before storing anything. Cancelling and deciding change the stored request in
 * place, so later lookups see the new status. An approval also lifts the ban through the
 * moderation domain.
 */
import { randomUUID } from 'node:crypto';
import { unbanRequestUpdates } from '#app/pubsub/topics';
import type { GraphQLRequest, ServiceContext } from '../../part';
import { perWorld, type World, type WorldUser } from '../../world';
import { recordAction, unbanUser } from '../moderation';

interface UnbanRequest {
  id: string;
  userId: string;
  channelId: string;
  /** The ban that the request appeals. Each ban may be appealed once. */
  banId: string;
  status: 'PENDING' | 'APPROVED' | 'DENIED' | 'CANCELED';
  createdAt: string;
  resolverMessage: string | null;
}

const DEFAULT_SETTINGS = { isEnabled: true, cooldownMinutes: 15 };
/**
 * Matches whole words in any case: "Idiots" is caught, "idiotic" is not.
 */
const OFFENSIVE = /\bidiots?\b/i;

const stateOf = perWorld(() => ({
  /** All requests, the oldest first. */
  requests: [] as UnbanRequest[],
  settings: new Map<string, typeof DEFAULT_SETTINGS>(),
}));

/**
 * Channels without settings all get the same default object, so callers must copy it before
 * changing a value.
 */
export const unbanSettingsOf = (world: World, channelId: string) =>
  stateOf(world).settings.get(channelId) ?? DEFAULT_SETTINGS;

export const setUnbanSettings = (world: World, channelId: string, settings: typeof DEFAULT_SETTINGS): void =>
  void stateOf(world).settings.set(channelId, settings);

export const lastRequestOf = (world: World, userId: string, channelId: string): UnbanRequest | undefined =>
  stateOf(world).requests.findLast((request) => request.userId === userId && request.channelId === channelId);

/** Why a user may not request an unban now, or null. */
export function obstacleOf(world: World, userId: string, channelId: string): string | null {
  const ban = world.roomOf(channelId).bans.get(userId);
  // A ban with an expiry is a timeout that ends by itself and cannot be appealed.
  if (!ban || ban.expiresAt !== null) return 'NOT_BANNED';
  const { isEnabled, cooldownMinutes } = unbanSettingsOf(world, channelId);
  if (!isEnabled) return 'UNBAN_REQUESTS_DISABLED';
  const last = lastRequestOf(world, userId, channelId);
  // A cancelled request frees the ban for another try, and a new ban has a new id, so an older
  // answer does not stand in its way.
  if (last?.banId === ban.id && last.status !== 'CANCELED') return 'ALREADY_CREATED';
  // With a ban at 12:00 and 15 minutes, 12:14 is too soon and 12:15 is allowed.
  return world.now() < Date.parse(ban.createdAt) + cooldownMinutes * 60_000 ? 'TOO_SOON_SINCE_BAN' : null;
}

/**
 * Stores without checking anything; the caller must supply the id of a real ban, as `obstacleOf`
 * later compares it.
 */
export function addRequest(
  world: World,
  facts: Pick<UnbanRequest, 'userId' | 'channelId' | 'banId' | 'createdAt'>,
): UnbanRequest {
  const request: UnbanRequest = { ...facts, id: randomUUID(), status: 'PENDING', resolverMessage: null };
  stateOf(world).requests.push(request);
  return request;
}

export function createRequest(channelId: string, message: string, { world, viewer }: GraphQLRequest) {
  if (!viewer) return { error: { code: 'UNAUTHORIZED' } };
  // The message is tested only if nothing else stands in the way. A refused message is not stored,
  // so the user may reword it and try again.
  const code = obstacleOf(world, viewer.id, channelId) ?? (OFFENSIVE.test(message) && 'FAILED_MODERATION');
  if (code) return { error: { code } };
  const banId = world.roomOf(channelId).bans.get(viewer.id)?.id ?? '';
  const createdAt = new Date(world.now()).toISOString();
  const channel = world.users.get(channelId);
  if (channel) recordAction(world, 'create_unban_request', { user: viewer, channel, by: viewer });
  return { unbanRequest: addRequest(world, { userId: viewer.id, channelId, banId, createdAt }) };
}

export function cancelRequest(id: string, { world, viewer }: GraphQLRequest) {
  const unbanRequest = stateOf(world).requests.find((request) => request.id === id);
  // Somebody else's request gets the same answer as an unknown id.
  if (!unbanRequest || unbanRequest.userId !== viewer?.id) return { error: { code: 'REQUEST_NOT_FOUND' } };
  if (unbanRequest.status !== 'PENDING') return { error: { code: 'REQUEST_NOT_PENDING' } };
  unbanRequest.status = 'CANCELED';
  return { unbanRequest };
}

/** Decides a user's pending request as the broadcaster. An approval lifts the ban. */
export function decideRequest(
  service: ServiceContext,
  user: WorldUser,
  channel: WorldUser,
  { isApproved, note }: { isApproved: boolean; note: string },
): void {
  const request = lastRequestOf(service.world, user.id, channel.id);
  // Looks at the latest request only. This also keeps a request from being decided twice, since
  // the first decision ends PENDING.
  if (request?.status !== 'PENDING') throw new Error(`${user.login} has no pending request`);
  request.status = isApproved ? 'APPROVED' : 'DENIED';
  request.resolverMessage = note || null;
  service.publish(unbanRequestUpdates(user.id, channel.id), {
    type: 'update_unban_request',
    data: { id: request.id, status: request.status, resolver_message: request.resolverMessage },
  });
  const act = { user, channel, by: channel };
  recordAction(service.world, isApproved ? 'approve_unban_request' : 'deny_unban_request', act, [note]);
  // Runs last, when the request is already marked as approved and the decision has been published
  // and recorded.
  if (isApproved) unbanUser(service, act);
}
