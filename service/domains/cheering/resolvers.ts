import type { GraphQLRequest, Resolvers } from '../../part';
import type { WorldUser } from '../../world';

const TIERS = [
  [1, '#979797'],
  [100, '#9c3ee8'],
  [1000, '#1db2a5'],
  [5000, '#0099fe'],
  [10_000, '#f43021'],
] as const;

const groupOf = (prefixes: readonly string[], type: string, { service }: GraphQLRequest) => ({
  templateURL: `${service.origin()}/actions/PREFIX/BACKGROUND/ANIMATION/TIER/SCALE.EXTENSION`,
  nodes: prefixes.map((prefix) => ({
    id: prefix,
    prefix,
    type,
    tiers: TIERS.map(([zibs, color]) => ({ id: `${prefix}-${zibs}`, zibs, color, canShowInZibsCard: true })),
  })),
});

export const resolvers: Resolvers = {
  Query: {
    cheerConfig: (_source, _args, request) => ({
      groups: [groupOf(['Cheer', 'Hooray', 'Spark'], 'DEFAULT', request)],
      displayConfig: {
        types: [
          { animation: 'animated', extension: 'gif' },
          { animation: 'static', extension: 'png' },
        ],
        order: ['DEFAULT', 'CUSTOM'],
        colors: TIERS.map(([zibs, color]) => ({ zibs, color })),
      },
    }),
  },
  Channel: {
    cheer: ({ id, login, isPartner }: WorldUser, _args, request) => ({
      id,
      cheerGroups: isPartner ? [groupOf([login.replace(/\W|_|\d/g, '')], 'CUSTOM', request)] : [],
      settings: { id: `cheer-${id}`, cheerMinimumZibs: 1, emoteMinimumZibs: 1 },
    }),
  },
};
