import type { ReactNode } from 'react';
import type { IntlShape } from 'react-intl';
import {
  defineMessages,
  formatCompactNumber,
  formatWholeNumber,
  IconAccount,
  IconFormatLeaderboard,
  IconFriends,
  IconTrophy,
  type Localisation,
} from '#app/components';
import { outcomeReturnRatio } from '#app/pubsub';
import { PointsIcon } from '../../channel-points';
import { getOutcomeColorCode, type PayloadOutcome, type PredictionPayload } from '../model';

export const statCaptions = defineMessages({
  percent: { id: 'PredictionStats.percent', defaultMessage: 'Percentage' },
  pool: { id: 'PredictionStats.pool', defaultMessage: 'Total points' },
  // What each staked point pays back.
  ratio: { id: 'PredictionStats.ratio', defaultMessage: 'Return ratio' },
  voters: { id: 'PredictionStats.voters', defaultMessage: 'Total voters' },
  // The most points that one viewer has staked.
  topbet: { id: 'PredictionStats.topbet', defaultMessage: 'Highest vote' },
  topvoter: { id: 'PredictionStats.topvoter', defaultMessage: 'Highest voter' },
});

export const messages = defineMessages({
  none: { id: 'PredictionStats.none', defaultMessage: 'none' },
  winner: { id: 'PredictionStats.winner', defaultMessage: 'Winner' },
  yourPick: { id: 'PredictionStats.yourPick', defaultMessage: 'Your pick' },
  youPredicted: { id: 'PredictionStats.youPredicted', defaultMessage: 'You predicted' },
  spoken: { id: 'PredictionStats.spoken', defaultMessage: '{caption}: {value}' },
});

export interface PredictionViewProps {
  payload: PredictionPayload;
  pointsImageURL: string | null;
}

export interface OutcomeStat {
  key: Exclude<keyof typeof statCaptions, 'percent'>;
  icon: ReactNode;
  value: string;
  /** The value for screen readers. */
  spoken: string;
}

export const returnRatioLabel = (intl: Localisation, ratio: number | null): string =>
  ratio === null ? '-:-' : `${formatWholeNumber(intl, 1)}:${formatCompactNumber(intl, ratio)}`;

/** An outcome's figures below its share, in display order. */
export function outcomeStats(
  intl: IntlShape,
  outcome: PayloadOutcome,
  { payload, pointsImageURL }: PredictionViewProps,
): OutcomeStat[] {
  const look = { size: 20, fillColor: getOutcomeColorCode(outcome.color) };
  const none = intl.formatMessage(messages.none);
  const top = outcome.topPredictors?.[0];
  const ratio = outcomeReturnRatio(outcome, payload.outcomes);
  const ratioLabel = returnRatioLabel(intl, ratio);
  const count = (amount: number) => ({
    value: formatCompactNumber(intl, amount),
    spoken: formatWholeNumber(intl, amount),
  });
  return [
    { key: 'pool', icon: <PointsIcon {...look} imageURL={pointsImageURL} />, ...count(outcome.totalPoints) },
    {
      key: 'ratio',
      icon: <IconTrophy {...look} />,
      value: ratioLabel,
      spoken: ratio === null ? none : ratioLabel,
    },
    { key: 'voters', icon: <IconFriends {...look} />, ...count(outcome.totalUsers) },
    { key: 'topbet', icon: <IconFormatLeaderboard {...look} />, ...count(top?.points ?? 0) },
    {
      key: 'topvoter',
      icon: <IconAccount {...look} />,
      value: top?.displayName || '—',
      spoken: top?.displayName || none,
    },
  ];
}
