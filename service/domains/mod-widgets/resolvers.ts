/*
 * Serves the data behind the moderators' widgets: the session, permissions, recent actions, held
 * messages, reward requests and the list of allowed costreamers. Channel data is read through
 * `moderates`, and a viewer who fails it gets null instead of an error. The one mutation edits the
 * language and the costreamers, and reports a refusal as an error code.
 */
import { mayModerate } from '../../chat/rules';
import type { GraphQLRequest, Resolvers } from '../../part';
import type { World, WorldUser } from '../../world';
import { pointsSettingsOf } from '../channel-points';
import { type HeldMessage, heldMessagesOf } from '../held-messages';
import { actionsIn } from '../moderation';
import { earlierRequestsOf } from './fixtures';

/**
 * A permission outside this set is reported as not held, even to a moderator.
 */
const MODERATOR_PERMISSIONS = new Set([
  'channel_points.rewards:view',
  'channel_points.redemptions:view',
  'channel_points.redemptions:manage',
  'channel_points.rewards:pause',
]);

const MAX_REQUESTS_COUNTED = 50;
const VIEW_ONLY_PREFIX = 'view-only-';
/**
 * Accepts "en", "pt-br", "ASL" and "other" in either case; "eng" fails.
 */
const LANGUAGE_CODE = /^([a-z]{2}(-[a-z]{2})?|asl|other)$/i;

/**
 * Takes a missing channel too, so callers can pass on the result of a lookup unchecked.
 */
const moderates = ({ world, viewer }: GraphQLRequest, channel: WorldUser | null | undefined): boolean =>
  Boolean(viewer && channel && mayModerate(world, viewer, channel));

function reasonOf({ kind, category, isPrivate, flagged }: HeldMessage) {
  if (kind === 'vodeder') return { __typename: 'VodeDerCaughtMessageReason', category };
  if (kind === 'blockedterm') return { __typename: 'BlockedTermCaughtMessageReason', isPrivate };
  return { __typename: 'BaselineCaughtMessageReason', flaggedText: flagged };
}

function summarizeRewards(world: World, channel: WorldUser) {
  const counts = pointsSettingsOf(world, channel).customRewards.map(
    (reward) => reward.redemptionsRedeemedCurrentStream,
  );
  // The earlier requests come first, followed by one count per custom reward. A count of 50 gives
  // 50 and false, a count of 60 gives 50 and true.
  return [earlierRequestsOf(world).get(channel.id) ?? 0, ...counts].map((count) => ({
    count: Math.min(count, MAX_REQUESTS_COUNTED),
    isCountAtMaximum: count > MAX_REQUESTS_COUNTED,
  }));
}

const allowlistOf = (channel: WorldUser) => (channel.costreamingAllowlist ?? []) as WorldUser[];

export const resolvers: Resolvers = {
  Query: {
    modViewSession(_source, { options: { channelLogin, viewOnlyToken } }, request) {
      const { world } = request;
      // A token decides alone: when it is given, `channelLogin` is ignored, and a token that names
      // no channel gives null.
      if (viewOnlyToken) {
        const login = viewOnlyToken.slice(VIEW_ONLY_PREFIX.length);
        const channel = viewOnlyToken.startsWith(VIEW_ONLY_PREFIX) ? world.userByLogin(login) : null;
        return channel && { channel, isViewOnly: true };
      }
      const channel = world.userByLogin(channelLogin ?? '');
      return moderates(request, channel) ? { channel, isViewOnly: false } : null;
    },
  },
  Channel: {
    permissionResults: ({ owner }, { userID, permissions }, request) =>
      request.viewer?.id === userID
        ? permissions.map((permission: string) => ({
            permission,
            hasPermission: MODERATOR_PERMISSIONS.has(permission) && moderates(request, owner),
          }))
        : null,
    // `user`, `by` and `timestamp` are taken out of the action and replaced by flat fields. An
    // action without a known moderator has an undefined `moderatorID`.
    moderationActions: ({ owner }, _args, request) =>
      moderates(request, owner)
        ? actionsIn(request.world, owner).map(({ user, by, timestamp, ...done }) => ({
            ...done,
            createdAt: timestamp,
            targetLogin: user.login,
            moderatorID: by?.id,
          }))
        : null,
    // Messages that have been decided or have expired are left out; just the pending ones wait for
    // a moderator.
    caughtMessages: ({ owner }, _args, request) =>
      moderates(request, owner)
        ? [...heldMessagesOf(request.world).values()]
            .filter((held) => held.channel === owner && held.status === 'PENDING')
            .map((held) => ({ ...held, senderID: held.user.id, reason: reasonOf(held) }))
        : null,
  },
  CommunityPointsChannelSettings: {
    summarizedRewards: ({ channel }, _args, request) =>
      moderates(request, channel) ? summarizeRewards(request.world, channel) : null,
  },
  BroadcastSettings: {
    costreamingAllowlist({ id }, _args, request) {
      const channel = request.world.users.get(id);
      return channel && moderates(request, channel) ? allowlistOf(channel) : null;
    },
  },
  Mutation: {
    editBroadcastSettings(_source, { input }, request) {
      const { channelID, language, allowCostreamerID, removeCostreamerID } = input;
      const refuse = (code: string) => ({ error: { code } });
      const channel = request.world.users.get(channelID);
      // The refusals all come before the first change, so a refused edit leaves both the settings
      // and the list as they were.
      if (!channel?.broadcastSettings || !moderates(request, channel)) return refuse('FORBIDDEN');
      // A null or absent language means "leave it", whereas an empty string fails the pattern and
      // is refused.
      if (language != null && !LANGUAGE_CODE.test(language)) return refuse('INVALID_LANGUAGE');
      const added = request.world.users.get(allowCostreamerID);
      if (allowCostreamerID && (!added || added === channel)) return refuse('INVALID_USER');

      if (language) Object.assign(channel.broadcastSettings, { language });
      // The added user is first removed from the old list, which prevents duplicates and moves
      // them to the end: allowing A on [A, B] gives [B, A]. If the same user is both allowed and
      // removed, they end up on the list.
      const kept = allowlistOf(channel).filter((user) => user !== added && user.id !== removeCostreamerID);
      channel.costreamingAllowlist = added ? [...kept, added] : kept;
      return { channel };
    },
  },
};
