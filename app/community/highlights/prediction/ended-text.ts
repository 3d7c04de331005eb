import type { IntlShape } from 'react-intl';
import { defineMessages, formatWholeNumber } from '#app/components';
import { didUserWin, getPointsWonByUser, isResolvedStatus } from '#app/pubsub';
import { isCanceledStatus, type PredictionPayload } from '../../predictions';

const messages = defineMessages({
  won: { id: 'PredictionCard.won', defaultMessage: 'You win {points}!' },
  result: { id: 'PredictionCard.result', defaultMessage: '{title} · {outcome}' },
  refunded: { id: 'PredictionCard.refunded', defaultMessage: 'Canceled, points refunded' },
});

/** 0 also for a winner whose region predicts without points. */
const pointsWonIn = (payload: PredictionPayload): number =>
  didUserWin(payload, payload.userPrediction) ? getPointsWonByUser(payload, payload.userPrediction) : 0;

/** How a prediction has ended, for the viewer if they took part. Null until then, and if nobody knows the winner. */
export function predictionEndedText(intl: IntlShape, payload: PredictionPayload): string | null {
  const { status, title, outcomes, userPrediction, winningOutcomeID } = payload;
  if (isCanceledStatus(status) && userPrediction?.points) return intl.formatMessage(messages.refunded);
  if (!isResolvedStatus(status)) return null;
  const won = pointsWonIn(payload);
  if (won > 0) return intl.formatMessage(messages.won, { points: formatWholeNumber(intl, won) });
  const winner = outcomes.find(({ id }) => id === winningOutcomeID);
  return winner ? intl.formatMessage(messages.result, { title, outcome: winner.title }) : null;
}

/** The question, and then how it has ended. A line has no room for both. */
export function predictionLineText(intl: IntlShape, payload: PredictionPayload): string {
  const { title, outcomes, winningOutcomeID } = payload;
  const winner = outcomes.find(({ id }) => id === winningOutcomeID);
  if (winner && pointsWonIn(payload) === 0) return `${winner.title} ✓`;
  return predictionEndedText(intl, payload) ?? title;
}
