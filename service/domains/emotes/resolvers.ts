/*
 * Resolves emotes and the sets they come in. Lists of usable emotes pass through setsOf, so a set
 * holds just the emotes that the user may use, whereas subscriptionSummaries and localEmoteSets
 * filter the world's full list.
 */
import type { Resolvers } from '../../part';
import { emoteSetId, modifierCodesOf, usableEmotesOf, type WorldEmote, type WorldUser } from '../../world';
import { setsOf } from './actions';

export const resolvers: Resolvers = {
  Query: {
    emote: (_source, { id }, { world }) => world.emotes.find((emote) => emote.id === id),
  },
  User: {
    emoteSets: (user, _args, { world }) => setsOf(usableEmotesOf(world, user)),
  },
  ChannelSelfEdge: {
    availableEmoteSets: ({ user: channel }, _args, { viewer, world }) =>
      setsOf(usableEmotesOf(world, viewer, channel)),
    // A missing or null limit returns all the sets; a limit of 0 returns none.
    availableEmoteSetsPaginated: ({ user: channel }, { pageLimit }, { viewer, world }) =>
      setsOf(usableEmotesOf(world, viewer, channel)).slice(0, pageLimit ?? undefined),
  },
  Emote: {
    modifiers: (emote: WorldEmote, _args, { viewer, world }) =>
      modifierCodesOf(world, viewer, emote).map((code) => ({ code })),
    // Tiers apply to emotes with an owner; one without gives null, and an owned one counts as
    // TIER_1 unless it says otherwise.
    subscriptionTier: ({ owner, subscriptionTier = 'TIER_1' }: WorldEmote) =>
      owner ? subscriptionTier : null,
    subscriptionSummaries({ setID, owner }: WorldEmote, _args, { viewer, world }) {
      if (!owner) return [];
      // A subscription counts just for the owner's own subscriber set, so an emote from another
      // set of that owner shows no subscribed tier.
      const subscribed =
        viewer && setID === emoteSetId(owner) && world.subscriptions.get(viewer.id)?.has(owner.id);
      return [
        {
          tier: 'TIER_1',
          emotes: world.emotes.filter((emote) => emote.setID === setID),
          self: { subscribedTier: subscribed ? 'TIER_1' : null },
        },
      ];
    },
  },
  Channel: {
    localEmoteSets(channel: WorldUser, _args, { world }) {
      const id = `local-${channel.id}`;
      const setOf = (setId: string) => world.emotes.filter(({ setID }) => setID === setId);
      // A channel without local emotes shows its first two subscriber emotes instead, under the
      // local set's id.
      const followerEmotes = setOf(id);
      return [
        { id, emotes: followerEmotes.length > 0 ? followerEmotes : setOf(emoteSetId(channel)).slice(0, 2) },
      ];
    },
  },
};
