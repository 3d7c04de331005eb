import type { Resolver, Resolvers } from '../../part';
import { pointsSettingsOf } from '../channel-points';
import { makePrediction } from './actions';
import { eventById, eventsOf, type Outcome, type PredictionEvent, settingsOf, stateOf } from './state';

const eventsWith =
  (...statuses: PredictionEvent['status'][]): Resolver =>
  ({ owner }, _args, { world }) =>
    eventsOf(world, owner).filter(({ status }) => statuses.includes(status));

function withBadge(outcome: Outcome, index: number) {
  const version = `${outcome.color.toLowerCase()}-${index + 1}`;
  const badge = {
    id: `predictions/${version}`,
    setID: 'predictions',
    imageURL: `/images/outcome/${version}.svg`,
  };
  return { ...outcome, badge };
}

export const resolvers: Resolvers = {
  Query: { predictionEvent: (_source, { id }, { world }) => eventById(world, id) },
  User: {
    predictionsSettings: ({ id }, _args, { world, viewer }) =>
      viewer && viewer.id === id ? settingsOf(world, viewer) : null,
  },
  Channel: {
    predictionSettings: ({ owner }, _args, { world }) => ({
      isEligibleForPredictions: pointsSettingsOf(world, owner).isEnabled,
    }),
    activePredictionEvents: eventsWith('ACTIVE'),
    lockedPredictionEvents: eventsWith('LOCKED'),
    resolvedPredictionEvents: eventsWith('RESOLVED', 'CANCELED'),
  },
  ChannelSelfEdge: {
    recentPredictions: ({ user: channel }, _args, { world, viewer }) =>
      viewer && eventsOf(world, channel).flatMap(({ stakes }) => stakes.get(viewer.id) ?? []),
  },
  PredictionEvent: {
    createdBy: ({ channel }: PredictionEvent) => ({ ...channel, __typename: 'User' }),
    outcomes: ({ outcomes }: PredictionEvent) => outcomes.map(withBadge),
    winningOutcome: ({ outcomes, winningOutcome }: PredictionEvent) =>
      outcomes.map(withBadge).find(({ id }) => id === winningOutcome?.id),
    self: (_event, _args, { world, viewer }) =>
      viewer && { restriction: stateOf(world).restrictions.get(viewer.id) },
  },
  Mutation: {
    makePrediction(_source, { input }, { service, viewer }) {
      const code = viewer ? makePrediction(service, viewer, input) : 'FORBIDDEN';
      return { error: code && { code } };
    },
    updateUserPredictionSettings(_source, { input }, { world, viewer }) {
      if (!viewer) return { error: { code: 'FORBIDDEN' } };
      const settings = { ...settingsOf(world, viewer), ...input };
      stateOf(world).settings.set(viewer.id, settings);
      return { settings };
    },
  },
};
