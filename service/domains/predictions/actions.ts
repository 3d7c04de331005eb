/*
 * Runs the life of a prediction: storing it, taking stakes, locking it and paying it out.
 * makePrediction checks a request, takes the points and hands over to addStake, which keeps one
 * stake for each viewer along with the outcome's totals. endEvent relies on those totals to share
 * out the pool. Changes to the event go to the channel's topic, and changes to a stake go to its
 * owner's topic.
 */
import { communityPrediction, predictionsUser } from '#app/pubsub/topics';
import { isExcluded } from '../../chat/rules';
import type { ServiceContext } from '../../part';
import { type Prediction, predictionPayload } from '../../push/payloads';
import type { World, WorldUser } from '../../world';
import { earnPoints, isBooked, spendOnce } from '../channel-points';
import { eventById, type Outcome, type PredictionEvent, type Stake, settingsOf, stateOf } from './state';

/**
 * The limit for one viewer's stake in an event, summed over all additions.
 */
const MAX_POINTS_PER_EVENT = 250_000;
const TOP_PREDICTORS = 10;

const timeOf = (world: World) => new Date(world.now()).toISOString();

export function publishEvent(service: ServiceContext, event: PredictionEvent, type = 'event-updated'): void {
  service.publish(communityPrediction(event.channel.id), predictionPayload(type, event, service.world.now()));
}

function publishStake(service: ServiceContext, type: string, stake: Stake): void {
  const { id, event, outcome, points, result, pointsWon, updatedAt } = stake;
  const prediction = {
    id,
    event_id: event.id,
    outcome_id: outcome.id,
    points,
    result: result && { type: result, points_won: pointsWon, is_acknowledged: false },
  };
  service.publish(predictionsUser(stake.user.id), { type, data: { timestamp: updatedAt, prediction } });
}

/** Stores a prediction, in place of any with its id. Publishes nothing. */
export function storeEvent(world: World, channel: WorldUser, prediction: Prediction): PredictionEvent {
  const state = stateOf(world);
  // Starts without stakes, so storing a prediction again under the same id drops those placed
  // before.
  const event = { ...prediction, channel, stakes: new Map() };
  state.events = [event, ...state.events.filter(({ id }) => id !== event.id)];
  return event;
}

export function rankPredictor(outcome: Outcome, predictor: Outcome['topPredictors'][number]): void {
  // The old entry with the same id goes first, so a raised stake moves up and is not listed twice.
  // On equal points the newcomer ranks behind, as the sort is stable.
  outcome.topPredictors = [...outcome.topPredictors.filter(({ id }) => id !== predictor.id), predictor]
    .sort((a, b) => b.points - a.points)
    .slice(0, TOP_PREDICTORS);
}

/** Adds points to a viewer's stake and to the totals. Takes none from the balance, and publishes nothing. */
export function addStake(
  world: World,
  event: PredictionEvent,
  { user, outcome, points }: Pick<Stake, 'user' | 'outcome' | 'points'>,
): Stake {
  const before = event.stakes.get(user.id);
  // A new object replaces the old stake under the same id. Points add up and predictedAt stays:
  // 100 and then 50 make one stake of 150.
  const stake: Stake = {
    id: `${event.id}-stake-${user.id}`,
    user,
    event,
    outcome,
    points: (before?.points ?? 0) + points,
    pointsWon: null,
    result: null,
    isResultAcknowledged: null,
    predictedAt: before?.predictedAt ?? timeOf(world),
    updatedAt: timeOf(world),
  };
  event.stakes.set(user.id, stake);
  // Adds only the new points, since the earlier ones are already in the total. The viewer counts
  // as a user just once.
  outcome.totalPoints += points;
  if (!before) outcome.totalUsers += 1;
  // Stakes without points are kept, but do not appear among the top predictors.
  if (stake.points > 0) rankPredictor(outcome, stake);
  return stake;
}

interface StakeInput {
  eventID: string;
  outcomeID: string;
  points: number;
  transactionID: string;
}

/** Places a viewer's stake. Returns the code of a refusal. */
export function makePrediction(
  service: ServiceContext,
  viewer: WorldUser,
  { eventID, outcomeID, points, transactionID }: StakeInput,
): string | undefined {
  const { world } = service;
  // Checked first, so a repeated request is reported as a duplicate even if the event has closed
  // since.
  if (isBooked(world, viewer, transactionID)) return 'DUPLICATE_TRANSACTION';
  const event = eventById(world, eventID);
  const outcome = event?.outcomes.find(({ id }) => id === outcomeID);
  if (!event || !outcome) return 'NOT_FOUND';
  const { channel } = event;
  // The window closes by the clock, even if nobody has locked the event. With 120 seconds, a stake
  // exactly 120,000 ms after createdAt is refused.
  const closesAt = Date.parse(event.createdAt) + event.predictionWindowSeconds * 1000;
  const restriction = stateOf(world).restrictions.get(viewer.id);
  const before = event.stakes.get(viewer.id);
  if (event.status !== 'ACTIVE' || world.now() >= closesAt) return 'EVENT_NOT_ACTIVE';
  if (viewer.id === channel.id || isExcluded(world, viewer, channel)) return 'FORBIDDEN';
  if (restriction && points > 0) return restriction;
  // A restricted viewer may take part with 0 points; all others need at least 1.
  if (points < (restriction ? 0 : 1)) return 'INVALID_POINTS';
  if (!settingsOf(world, viewer).hasAcceptedTOS) return 'MUST_ACCEPT_TOS';
  // Compares objects, not ids, so an event's outcomes must be changed in place and not be replaced
  // by copies.
  if (before && before.outcome !== outcome) return 'MULTIPLE_OUTCOMES';
  if ((before?.points ?? 0) + points > MAX_POINTS_PER_EVENT) return 'MAX_POINTS_PER_EVENT';
  // Takes the points, so it follows all the other checks; the stake is booked only once they are
  // paid.
  if (spendOnce(service, { viewer, channel }, transactionID, points) === 'short') return 'NOT_ENOUGH_POINTS';

  const stake = addStake(world, event, { user: viewer, outcome, points });
  publishEvent(service, event);
  publishStake(service, before ? 'prediction-updated' : 'prediction-placed', stake);
  return undefined;
}

export function lockEvent(service: ServiceContext, event: PredictionEvent): void {
  event.status = 'LOCKED';
  event.lockedAt = timeOf(service.world);
  publishEvent(service, event);
}

/** Pays the pool to those who picked the winner. Without a winner it cancels, and refunds every stake. */
export function endEvent(service: ServiceContext, event: PredictionEvent, winner: Outcome | null): void {
  event.status = winner ? 'RESOLVED' : 'CANCELED';
  event.endedAt = timeOf(service.world);
  event.winningOutcome = winner && { id: winner.id };
  publishEvent(service, event);

  // Covers the points of all outcomes, including totals that no stored stake stands behind.
  const pool = event.outcomes.reduce((sum, { totalPoints }) => sum + totalPoints, 0);
  for (const stake of event.stakes.values()) {
    const hasWon = stake.outcome === winner;
    stake.result = hasWon ? 'WIN' : winner ? 'LOSE' : 'REFUND';
    // A share of the pool in proportion to the stake. With 100 of the 100 points on the winner and
    // a pool of 400, it is 100 * 400 / 100 = 400. The fallback to 1 avoids dividing by zero if
    // only stakes without points picked the winner.
    stake.pointsWon = hasWon ? Math.round((stake.points * pool) / (stake.outcome.totalPoints || 1)) : null;
    stake.isResultAcknowledged = false;
    stake.updatedAt = event.endedAt;
    publishStake(service, 'prediction-result', stake);
    // After a cancellation pointsWon is null, so the stake itself is what comes back. Zero and
    // null payouts book nothing.
    const payout = winner ? stake.pointsWon : stake.points;
    const account = { viewer: stake.user, channel: event.channel };
    if (payout) earnPoints(service, account, payout, winner ? 'PREDICTION' : 'REFUND');
  }
}
