import type { IntlShape } from 'react-intl';
import { defineMessages, formatWholeNumber } from '#app/components';
import { isCanceledStatus, type PredictionPayload } from '../model';
import { PER_USER_MAX_CONTRIBUTION } from './amounts';
import { isSpectatorRestriction } from './operations';

const messages = defineMessages({
  notEnough: {
    id: 'PredictionError.notEnough',
    defaultMessage: "You don't have enough Channel Points for that prediction.",
  },
  notActive: {
    id: 'PredictionError.notActive',
    defaultMessage: 'This prediction is no longer accepting entries.',
  },
  limit: {
    id: 'PredictionError.limit',
    defaultMessage: "The limit is {cap} per prediction, and you've already predicted {spent}.",
  },
  picked: {
    id: 'PredictionError.picked',
    defaultMessage: 'You’ve already predicted “{outcome}” and can’t change your pick.',
  },
  pickedOther: {
    id: 'PredictionError.pickedOther',
    defaultMessage: "You've already predicted a different outcome.",
  },
  forbidden: { id: 'PredictionError.forbidden', defaultMessage: "You're not able to predict on this event." },
  slowDown: {
    id: 'PredictionError.slowDown',
    defaultMessage: 'Slow down a moment, then try your prediction again.',
  },
  region: { id: 'PredictionError.region', defaultMessage: "Predictions aren't available in your region." },
  unconfirmed: {
    id: 'PredictionError.unconfirmed',
    defaultMessage: "We couldn't confirm your prediction. Check your balance before you try again.",
  },
  // The prediction takes no more points by now.
  unconfirmedAtEnd: {
    id: 'PredictionError.unconfirmedAtEnd',
    defaultMessage: "We couldn't confirm your prediction. Your balance shows whether it counts.",
  },
  failed: {
    id: 'PredictionError.failed',
    defaultMessage: "Couldn't place your prediction. Please try again.",
  },
});

/**
 * For a stake whose response was lost. A retry with the same amount is safe, as long as the prediction is open. Null once it
 * is cancelled: every stake has been paid back, as the sheet says.
 */
export function unconfirmedText({ formatMessage }: IntlShape, { status }: PredictionPayload): string | null {
  if (isCanceledStatus(status)) return null;
  return formatMessage(status === 'ACTIVE' ? messages.unconfirmed : messages.unconfirmedAtEnd);
}

/** Why a stake wasn't placed. */
export function refusalText(
  intl: IntlShape,
  code: string | undefined,
  { outcomes, userPrediction }: PredictionPayload,
): string {
  const { formatMessage } = intl;
  switch (code) {
    case 'NOT_ENOUGH_POINTS':
      return formatMessage(messages.notEnough);
    case 'EVENT_NOT_ACTIVE':
      return formatMessage(messages.notActive);
    case 'MAX_POINTS_PER_EVENT':
      return formatMessage(messages.limit, {
        cap: formatWholeNumber(intl, PER_USER_MAX_CONTRIBUTION),
        spent: formatWholeNumber(intl, userPrediction?.points ?? 0),
      });
    case 'MULTIPLE_OUTCOMES': {
      const outcome = outcomes.find(({ id }) => id === userPrediction?.outcomeID)?.title;
      return outcome ? formatMessage(messages.picked, { outcome }) : formatMessage(messages.pickedOther);
    }
    case 'FORBIDDEN':
      return formatMessage(messages.forbidden);
    case 'RATE_LIMITED':
    case 'TRANSACTION_IN_PROGRESS':
      return formatMessage(messages.slowDown);
    default:
      return formatMessage(isSpectatorRestriction(code) ? messages.region : messages.failed);
  }
}
