/*
 * Serves the cheermote catalogue, a channel's cheer settings and the viewer's badge progress, and
 * hands cheers to sendCheer. The general groups come from cheerConfig, while cheerOf adds a
 * channel's own prefix and its minimums. Prefixes, minimums and totals are read through the state
 * helpers that the checks on a cheer also use, so what is offered and what is accepted stay in
 * step.
 */
import type { GraphQLRequest, Resolvers } from '../../part';
import type { WorldUser } from '../../world';
import { sendCheer } from './actions';
import { zibsBadgeTierSummary, zibsEmotesOf } from './emotes';
import { GLOBAL_PREFIXES, minimumsOf, ownPrefixesOf, takesCheers, totalOf } from './state';

/**
 * Pairs of a tier's smallest amount and its colour, in rising order. The groups and the display
 * colours are both built from this table.
 */
const TIERS = [
  [1, '#979797'],
  [100, '#9c3ee8'],
  [1000, '#1db2a5'],
  [5000, '#0099fe'],
  [10_000, '#f43021'],
  [100_000, '#f43021'],
] as const;

/** This tier is drawn in chat, but no tile offers it. */
const HIDDEN_TIER = 100_000;

/**
 * The words in capitals go out as they are: one template serves all prefixes of the group, and
 * only the origin is filled in here.
 */
const groupOf = (prefixes: readonly string[], type: string, { service }: GraphQLRequest) => ({
  templateURL: `${service.origin()}/actions/PREFIX/BACKGROUND/ANIMATION/TIER/SCALE.EXTENSION`,
  nodes: prefixes.map((prefix) => ({
    id: prefix,
    prefix,
    type,
    tiers: TIERS.map(([zibs, color]) => ({
      id: `${prefix}-${zibs}`,
      zibs,
      color,
      canShowInZibsCard: zibs !== HIDDEN_TIER,
    })),
  })),
});

function cheerOf(owner: WorldUser, request: GraphQLRequest) {
  if (!takesCheers(owner)) return null;
  const prefixes = ownPrefixesOf(owner);
  // A channel that isn't a partner has no prefix and gets an empty list, while one that takes no
  // cheers gets null above.
  return {
    id: owner.id,
    cheerGroups: prefixes.length > 0 ? [groupOf(prefixes, 'CUSTOM', request)] : [],
    settings: { id: `cheer-${owner.id}`, ...minimumsOf(request.world, owner) },
  };
}

export const resolvers: Resolvers = {
  Query: {
    // "Bonus" is listed for display only; readCheermote doesn't accept it, so it can't be used to
    // cheer.
    cheerConfig: (_source, _args, request) => ({
      groups: [groupOf(GLOBAL_PREFIXES, 'DEFAULT', request), groupOf(['Bonus'], 'DISPLAY_ONLY', request)],
      displayConfig: {
        types: [
          { animation: 'animated', extension: 'gif' },
          { animation: 'static', extension: 'png' },
        ],
        order: ['DEFAULT', 'CUSTOM', 'DISPLAY_ONLY'],
        colors: TIERS.map(([zibs, color]) => ({ zibs, color })),
      },
    }),
  },
  Channel: {
    cheer: ({ owner }, _args, request) => cheerOf(owner, request),
    zibsBadgeTierEmotes: ({ owner }, _args, { world }) => zibsEmotesOf(world, owner),
  },
  Emote: { zibsBadgeTierSummary },
  User: { cheer: (user, _args, request) => cheerOf(user, request) },
  UserSelfConnection: {
    zibsBadge({ user: channel }, _args, { viewer, world }) {
      if (!viewer) return null;
      const totalZibs = totalOf(world, viewer, channel);
      const badges = world.badges.filter(({ setID }) => setID === 'zibs');
      // Takes the first badge above the total, which is the nearest one only while the badges are
      // in rising order. With 950 cheered and the next badge at 1000, progress is 95; past the
      // last badge it is 100.
      const next = badges.find(({ version }) => Number(version) > totalZibs);
      const nextZibs = next && Number(next.version);
      return {
        id: `${viewer.id}-${channel.id}`,
        totalZibs,
        nextZibs,
        progress: nextZibs ? Math.floor((100 * totalZibs) / nextZibs) : 100,
        current: badges.filter(({ version }) => Number(version) <= totalZibs).at(-1),
        next,
      };
    },
  },
  Mutation: {
    sendCheer(_source, { input }, { service, viewer, world }) {
      // A missing login fails the whole mutation, while an unknown channel or a refused cheer
      // comes back as a validation error.
      if (!viewer) throw new Error('unauthenticated');
      const { id, zibs } = input;
      const channel = world.users.get(input.targetID);
      const code = channel
        ? sendCheer(service, { transactionId: id, user: viewer, channel, text: input.content.trim(), zibs })
        : 'CHANNEL_INELIGIBLE';
      // The viewer is the same object that the charge changed, so the balance returned is the one
      // after the cheer.
      return { id, currentUser: viewer, validationError: code && { code } };
    },
  },
};
