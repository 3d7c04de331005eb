import type { PredictionEventMessage, ViewerPredictionMessage } from '#app/pubsub';
import {
  type MaybePredictionsAnswer,
  type PredictionSnapshot,
  type PredictionsAnswer,
  type PredictionsChannel,
  shouldShowResolvedHighlight,
  toRecentPredictions,
} from '#app/pubsub';

/** Adds the `__typename` that the cache needs and the generated types leave out. */
const typed = <Fields extends object>(__typename: string, fields: Fields): Fields => ({
  __typename,
  ...fields,
});

const carried = <T>(value: T | undefined, cached: T): T => (value === undefined ? cached : value);

function withChannel(answer: PredictionsAnswer, channel: PredictionsChannel): PredictionsAnswer {
  return { ...answer, user: answer.user && { ...answer.user, channel } };
}

/** The event as a message describes it. What no message carries, such as badges, comes from `cached`. */
function mergeEvent(message: PredictionEventMessage, cached?: PredictionSnapshot): PredictionSnapshot {
  const outcomes = message.outcomes.map(({ topPredictors, ...figures }) => {
    const before = cached?.outcomes.find(({ id }) => id === figures.id);
    const predictors = topPredictors.map(({ id, points, userID, displayName = '' }) =>
      typed('Prediction', { id, points, user: typed('User', { id: userID, displayName }) }),
    );
    return typed('PredictionOutcome', {
      ...figures,
      badge: before?.badge ?? null,
      topPredictors: predictors.length > 0 ? predictors : (before?.topPredictors ?? []),
    });
  });
  return typed('PredictionEvent', {
    id: message.id,
    title: message.title,
    status: message.status,
    createdAt: carried(message.createdAt, cached?.createdAt ?? null),
    endedAt: carried(message.endedAt, cached?.endedAt ?? null),
    predictionWindowSeconds: carried(
      message.predictionWindowSeconds,
      cached?.predictionWindowSeconds ?? null,
    ),
    lockedAt: cached?.lockedAt ?? null,
    createdBy: cached?.createdBy ?? null,
    winningOutcome: message.winningOutcomeID
      ? typed('PredictionOutcome', { id: message.winningOutcomeID })
      : (cached?.winningOutcome ?? null),
    outcomes,
  });
}

/** Applies a message of the channel's topic; null if nothing changes. An event never moves to another list. */
export function foldPredictionEventIntoQuery(
  answer: MaybePredictionsAnswer,
  message: PredictionEventMessage,
): PredictionsAnswer | null {
  const channel = answer?.user?.channel;
  if (!channel) return null;
  const { activePredictionEvents: active, lockedPredictionEvents: locked } = channel;

  if (message.type === 'event-created') {
    if (!active || active.some(({ id }) => id === message.id)) return null;
    // Each message writes the whole list to the cache. In an evening, dozens of results would keep the phone busy.
    const shown = active.filter(({ endedAt }) => !endedAt || shouldShowResolvedHighlight({ endedAt }));
    return withChannel(answer, { ...channel, activePredictionEvents: [...shown, mergeEvent(message)] });
  }

  let hasMatched = false;
  const update = (event: PredictionSnapshot) => {
    if (event.id !== message.id) return event;
    hasMatched = true;
    return mergeEvent(message, event);
  };
  const resolved = channel.resolvedPredictionEvents;
  const updated = {
    ...channel,
    activePredictionEvents: (active ?? []).map(update),
    lockedPredictionEvents: (locked ?? []).map(update),
    resolvedPredictionEvents: resolved && {
      ...resolved,
      edges: (resolved.edges ?? []).map((edge) => ({ ...edge, node: edge.node && update(edge.node) })),
    },
  };
  return hasMatched ? withChannel(answer, updated) : null;
}

/** Applies a message about the viewer's own stake; null for a stale one. */
export function foldViewerPredictionIntoQuery(
  answer: MaybePredictionsAnswer,
  message: ViewerPredictionMessage,
): PredictionsAnswer | null {
  const channel = answer?.user?.channel;
  if (!channel) return null;
  const recent = toRecentPredictions(channel.self?.recentPredictions);
  const found = recent.find(({ event }) => event?.id === message.eventID);
  const updatedAt = message.timestamp || found?.updatedAt || '';
  if (found?.updatedAt && Date.parse(found.updatedAt) > Date.parse(updatedAt)) return null;

  const entry = typed('Prediction', {
    id: message.id,
    event: typed('PredictionEvent', { id: message.eventID }),
    outcome: message.outcomeID ? typed('PredictionOutcome', { id: message.outcomeID }) : null,
    points: message.points,
    pointsWon: message.pointsWon,
    isResultAcknowledged: message.isResultAcknowledged,
    predictedAt: found?.predictedAt ?? updatedAt,
    result: found?.result ?? null,
    updatedAt,
  });
  const recentPredictions = found
    ? recent.map((each) => (each === found ? entry : each))
    : [entry, ...recent];
  const self = typed('ChannelSelfEdge', { id: channel.id, ...channel.self, recentPredictions });
  return withChannel(answer, { ...channel, self });
}
