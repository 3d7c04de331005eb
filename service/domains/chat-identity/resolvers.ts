/*
 * Lets viewers see and choose the badges they wear everywhere, in one channel, or for their role
 * there. The state module works out which badge names are on offer; the code here matches an input
 * against that offer, stores the chosen name on the viewer, and turns names into badge objects for
 * the response.
 */
import type { Resolver, Resolvers } from '../../part';
import type { World, WorldUser } from '../../world';
import { channelBadgesOf, choiceOf, globalBadgesOf, roleBadgesOf } from './state';

const REFUSED = { isSuccessful: false };

/**
 * Names have the form "set/version". An undefined name matches nothing, so no choice gives no
 * badge.
 */
const badgeNamed = (world: World, name: string | undefined) =>
  world.badges.find(({ setID, version }) => name === `${setID}/${version}`);

/**
 * Names that the world has no badge for are dropped rather than returned as gaps.
 */
const badgesNamed = (world: World, names: string[]) => names.flatMap((name) => badgeNamed(world, name) ?? []);

/** The offered badge that an input means. Without a version, any of the set will do. */
const findOffered = (offered: string[], input: { badgeSetID: string; badgeSetVersion?: string | null }) =>
  offered.find((name) => {
    const [setID, version] = name.split('/');
    // A missing version is replaced by the candidate's own, which makes the comparison true: the
    // set "sub-gifter" alone finds "sub-gifter/1".
    return setID === input.badgeSetID && version === (input.badgeSetVersion ?? version);
  });

/**
 * Builds the mutation for either slot of a channel choice. The two differ only in which list of
 * badges is offered and where the name is stored.
 */
const select =
  (slot: 'badge' | 'role', offeredOf: typeof channelBadgesOf): Resolver =>
  (_source, { input }, { world, viewer }) => {
    const channel = world.users.get(input.channelID);
    // Stays falsy for a missing viewer, an unknown channel or a badge that is not on offer, so one
    // check below refuses all three.
    const name = viewer && channel && findOffered(offeredOf(world, viewer, channel), input);
    if (!name) return REFUSED;
    choiceOf(viewer, channel)[slot] = name;
    return { isSuccessful: true, channel };
  };

export const resolvers: Resolvers = {
  User: {
    availableBadges: (user: WorldUser, _args, { world, viewer }) =>
      user === viewer ? badgesNamed(world, globalBadgesOf(world, user)) : null,
    selectedBadge: (user: WorldUser, _args, { world }) => badgeNamed(world, user.chatBadges.at(-1)),
  },
  UserSelfConnection: {
    availableBadges: ({ user }, _args, { world, viewer }) =>
      viewer && badgesNamed(world, channelBadgesOf(world, viewer, user)),
    selectedBadge: ({ user }, _args, { world, viewer }) =>
      badgeNamed(world, viewer?.badgeChoices?.[user.id]?.badge),
    availableRoleBadges: ({ user }, _args, { world, viewer }) =>
      viewer && badgesNamed(world, roleBadgesOf(world, viewer, user)),
    selectedRoleBadge: ({ user }, _args, { world, viewer }) =>
      viewer &&
      badgeNamed(world, viewer.badgeChoices?.[user.id]?.role ?? roleBadgesOf(world, viewer, user)[0]),
    subscriptionTenure: ({ user }, _args, { world, viewer }) =>
      viewer && { months: world.subscriptions.get(viewer.id)?.get(user.id) ?? 0 },
  },
  Mutation: {
    selectGlobalBadge(_source, { input }, { world, viewer }) {
      if (!viewer) return REFUSED;
      // Has to run before `chatBadges` is replaced: `globalBadgesOf` adds the badges worn now to
      // the earned ones, which keeps the old badge available after the switch.
      const name = findOffered(globalBadgesOf(world, viewer), input);
      // An input without a set means "wear nothing" and empties the list below. Only a set that
      // was named but is not on offer is refused.
      if (input.badgeSetID && !name) return REFUSED;
      viewer.chatBadges = name ? [name] : [];
      return { isSuccessful: true, user: viewer };
    },
    selectChannelBadge: select('badge', channelBadgesOf),
    selectChannelRoleBadge: select('role', roleBadgesOf),
    deselectChannelBadge(_source, { input }, { world, viewer }) {
      const channel = world.users.get(input.channelID);
      if (!viewer || !channel) throw new Error('unauthenticated, or no such channel');
      // Clears the channel badge but not the role badge. With the slot empty, the next
      // `upgradeChannelBadge` for this channel puts its badge on.
      choiceOf(viewer, channel).badge = undefined;
      return { isSuccessful: true, channel };
    },
  },
};
