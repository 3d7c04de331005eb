/*
 * Reads and changes who follows whom. `world.follows` maps a viewer's id to a map of channel ids,
 * and its insertion order is the order of following that the lists return. Notification levels
 * live apart from it, in `levelsOf`, so code that ends a follow must clear both, as `unfollow`
 * does. Follower totals add a made-up crowd to the accounts known here.
 */
import { pageOf } from '../../graphql/fields';
import type { Resolvers } from '../../part';
import { hashOf, perWorld, type World, type WorldUser } from '../../world';

const LEVELS = ['PERSONALIZED', 'ALWAYS', 'LIVE_UP_ONLY'];

/** The notification level that a viewer chose for a follow. It is kept while notifications are off. */
const levelsOf = perWorld(() => new Map<string, string>());
/**
 * The space keeps pairs apart: ids 1 and 23 would otherwise share a key with 12 and 3.
 */
const levelKey = (viewer: WorldUser, channelId: string) => `${viewer.id} ${channelId}`;

function follow(user: WorldUser, viewer: WorldUser | null, world: World) {
  const found = viewer && world.follows.get(viewer.id)?.get(user.id);
  if (!found) return null;
  const isEnabled = !found.disableNotifications;
  const settingState = levelsOf(world).get(levelKey(viewer, user.id)) ?? 'PERSONALIZED';
  const nodes = [{ category: 'LIVE', isEnabled, settingState }];
  return {
    ...found,
    user,
    notificationSettings: {
      id: `notifications-${user.id}`,
      isEnabled,
      followsSettingState: settingState,
      nodes,
    },
  };
}

const followedBy = (user: WorldUser, world: World) =>
  [...(world.follows.get(user.id) ?? [])].map(([id, { followedAt }]) => ({
    followedAt,
    node: world.users.get(id) as WorldUser,
  }));

const viewersOf = ({ stream }: WorldUser) => stream?.viewersCount ?? 0;

const FOLLOWERS_PER_VIEWER = 23;

/** The number of followers without an account here, by channel id. Kept, so that a stream's end doesn't change it. */
const crowdsOf = perWorld(() => new Map<string, number>());

function crowdOf(channel: WorldUser, world: World): number {
  // A channel that never streamed has no crowd. The zero isn't stored, so its first stream can
  // still bring one.
  const hasStreamed = channel.stream || [...world.videos.values()].some(({ owner }) => owner === channel);
  if (!hasStreamed) return 0;
  const crowds = crowdsOf(world);
  // With 100 viewers at the first request this is 2300 plus the login's hash modulo 4000. Later
  // requests return that same number, whatever the viewer count has become.
  const crowd =
    crowds.get(channel.id) ?? viewersOf(channel) * FOLLOWERS_PER_VIEWER + (hashOf(channel.login) % 4000);
  crowds.set(channel.id, crowd);
  return crowd;
}

export function unfollow(viewer: WorldUser, user: WorldUser, world: World): void {
  world.follows.get(viewer.id)?.delete(user.id);
  // Without this, following again would bring back the old level instead of PERSONALIZED.
  levelsOf(world).delete(levelKey(viewer, user.id));
}

export const resolvers: Resolvers = {
  UserSelfConnection: {
    follower: ({ user }, _args, { viewer, world }) => follow(user, viewer, world),
    canFollow: ({ user }, _args, { viewer }) => user !== viewer,
  },
  User: {
    follows: (user, _args, { world }) => followedBy(user, world),
    followedLiveUsers(user, { sort }, { world }) {
      // The order of following stands in for relevance.
      const live = followedBy(user, world).filter(({ node }) => node.stream);
      // `live` is a fresh array, so sorting in place leaves the stored order of follows alone.
      return sort === 'VIEWER_COUNT' ? live.sort((a, b) => viewersOf(b.node) - viewersOf(a.node)) : live;
    },
    followers(user: WorldUser, args, { world }) {
      const known = [...world.follows]
        .filter(([, theirs]) => theirs.has(user.id))
        .map(([id]) => world.users.get(id));
      // The crowd has no accounts, so it can be counted but not paged through. `totalCount` comes
      // after the spread to win over a count from `pageOf`.
      return { ...pageOf(known, args), totalCount: known.length + crowdOf(user, world) };
    },
  },
  Mutation: {
    followUser: (_source, { input }, { viewer, world }) => {
      const user = world.users.get(input.targetID);
      if (!viewer || !user || user === viewer) return { error: { code: 'FORBIDDEN' } };
      const theirs = world.follows.get(viewer.id) ?? new Map();
      // Following again keeps the first date and, as the key already exists, the place in the
      // list. Just the notification switch changes.
      const followedAt = theirs.get(user.id)?.followedAt ?? new Date(world.now()).toISOString();
      theirs.set(user.id, { followedAt, disableNotifications: input.disableNotifications ?? false });
      world.follows.set(viewer.id, theirs);
      return { follow: follow(user, viewer, world) };
    },
    unfollowUser: (_source, { input }, { viewer, world }) => {
      const user = world.users.get(input.targetID);
      if (!viewer || !user) return null;
      unfollow(viewer, user, world);
      return { follow: { user } };
    },
    setLiveNotificationsEnrollment: (_source, { input: { channelID, settingState } }, { viewer, world }) => {
      // A level belongs to an existing follow, so it is refused before the value itself is
      // checked.
      if (!viewer || !world.follows.get(viewer.id)?.has(channelID)) return { error: 'NOT_FOLLOWING' };
      if (!LEVELS.includes(settingState)) return { error: 'INVALID_SETTING_STATE' };
      levelsOf(world).set(levelKey(viewer, channelID), settingState);
      return { error: null };
    },
  },
};
