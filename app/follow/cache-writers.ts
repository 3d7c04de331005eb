/*
 * Brings Apollo's cached follow data in line with a follow, an unfollow or a changed notification
 * setting. The edits go through `cache.modify`, which calls a function only for a field the record
 * already has, so a user who was never read gets no record. Follow edges are edited within the
 * `self` field of a `User`, and emote sets within or behind that of a `Channel`. Values are copied
 * and not mutated, as Apollo detects a change by identity.
 */
import type { ApolloCache, Reference } from '@apollo/client';
import type { ModifierDetails, Modifiers } from '@apollo/client/cache';
import type { ResultOf } from '@graphql-typed-document-node/core';
import { type FOLLOW_USER_MUTATION, nowAsText } from './user-follow';

/** Edits of the cached follow. They send nothing, never throw, and leave alone what isn't cached. */

type Fields = Record<string, unknown>;

/**
 * `identify` builds the key of the record, such as `User:7`. If the cache has no such record,
 * nothing happens.
 */
function modify(
  cache: ApolloCache,
  typename: string,
  id: string,
  fields: Record<string, (value: unknown, details: ModifierDetails) => unknown>,
): void {
  cache.modify({ id: cache.identify({ __typename: typename, id }), fields: fields as Modifiers });
}

const modifySelf = (
  cache: ApolloCache,
  userId: string,
  change: (self: unknown, details: ModifierDetails) => unknown,
) => modify(cache, 'User', userId, { self: change });

/** The existing fields to merge a new edge into; empty when the record is missing or a cache reference. */
const ownFields = (value: unknown, { isReference }: ModifierDetails): Fields =>
  value == null || isReference(value as Reference) ? {} : (value as Fields);

export interface FollowEdgeValues {
  followedAt: string;
  disableNotifications: boolean;
}

export function writeFollowEdge(cache: ApolloCache, userId: string, edge: FollowEdgeValues): void {
  const { followedAt, disableNotifications } = edge;
  modifySelf(cache, userId, (value, details) => {
    // Where `self` is cached as null, this is empty and the new value holds `follower` alone.
    const self = ownFields(value, details);
    const follower = {
      ...ownFields(self.follower, details),
      __typename: 'FollowerEdge',
      followedAt,
      disableNotifications,
    };
    return { ...self, follower };
  });
}

/**
 * Sets the edge to null and doesn't remove the field, because a query that selects a missing field
 * can no longer be answered from the cache. A `self` of null stays as it is.
 */
export const clearFollowEdge = (cache: ApolloCache, userId: string): void =>
  modifySelf(cache, userId, (self) => (self == null ? self : { ...(self as Fields), follower: null }));

/** The step of the follow mutation that brings the cache up to date. A refused follow changes nothing. */
export function followUserCacheUpdate(
  cache: ApolloCache,
  userId: string,
  data: ResultOf<typeof FOLLOW_USER_MUTATION> | null | undefined,
): void {
  // Enough to undo an optimistic follow too: Apollo drops the optimistic layer when the answer
  // arrives, and this call adds nothing in its place.
  if (data?.followUser?.error?.code) return;
  // An answer without an edge still counts as a follow, dated now and with notifications on.
  const follower = data?.followUser?.follow?.user?.self?.follower;
  writeFollowEdge(cache, userId, {
    followedAt: follower?.followedAt ?? nowAsText(),
    disableNotifications: follower?.disableNotifications ?? false,
  });
}

/** The cache update of the unfollow mutation. Also removes the follower emotes. */
export function unfollowUserCacheUpdate(cache: ApolloCache, userId: string): void {
  clearFollowEdge(cache, userId);
  revokeFollowerEmoteSets(cache, userId);
}

/**
 * A set counts only if the channel owns it and every emote in it has the type `FOLLOWER`. The
 * length check is needed because `every` is true for an empty list. A set with `FOLLOWER` and
 * `SUBSCRIPTIONS` emotes stays.
 */
function isForFollowersOnly(set: Reference, channelId: string, { readField }: ModifierDetails): boolean {
  const owner = readField<Reference>('owner', set);
  const emotes = readField<readonly Reference[]>('emotes', set);
  return (
    owner != null &&
    readField('id', owner) === channelId &&
    Array.isArray(emotes) &&
    emotes.length > 0 &&
    emotes.every((emote: Reference) => readField('type', emote) === 'FOLLOWER')
  );
}

export function revokeFollowerEmoteSets(cache: ApolloCache, channelId: string): void {
  const withoutTheirs = (sets: unknown, details: ModifierDetails): unknown => {
    if (!Array.isArray(sets)) return sets;
    const kept = sets.filter((set: Reference) => !isForFollowersOnly(set, channelId, details));
    // Returning the same array tells Apollo that nothing changed, so queries that use it aren't
    // notified.
    return kept.length === sets.length ? sets : kept;
  };
  // Set if the channel's `self` is a reference to a record of its own. The sets are then edited
  // there in a second step, since the modifier below sees only the reference.
  let elsewhere: Reference | undefined;
  modify(cache, 'Channel', channelId, {
    self(self, details) {
      if (details.isReference(self as Reference)) elsewhere = self as Reference;
      if (self == null || elsewhere) return self;
      const { availableEmoteSets } = self as Fields;
      const kept = withoutTheirs(availableEmoteSets, details);
      return kept === availableEmoteSets ? self : { ...(self as Fields), availableEmoteSets: kept };
    },
  });
  if (elsewhere) {
    cache.modify({
      id: cache.identify(elsewhere),
      fields: { availableEmoteSets: withoutTheirs } as Modifiers,
    });
  }
}

/** Updates an existing follow edge; never creates one. */
export function writeDisableNotifications(
  cache: ApolloCache,
  userId: string,
  disableNotifications: boolean,
): void {
  modifySelf(cache, userId, (self, details) => {
    // Empty for a missing or referenced `self`, which is then returned unchanged, as it is when
    // the edge is null.
    const { follower } = ownFields(self, details);
    return follower == null
      ? self
      : { ...(self as Fields), follower: { ...(follower as Fields), disableNotifications } };
  });
}

/**
 * Ignores the old value and writes the state as given, without checking it against the known
 * levels.
 */
export const writeNotificationSetting = (cache: ApolloCache, settingsId: string, state: string): void =>
  modify(cache, 'ChannelNotificationSettings', settingsId, { followsSettingState: () => state });

export const writeNotificationsEnabled = (cache: ApolloCache, settingsId: string, isEnabled: boolean): void =>
  modify(cache, 'ChannelNotificationSettings', settingsId, { isEnabled: () => isEnabled });
