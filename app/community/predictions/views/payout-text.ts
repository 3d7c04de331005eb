import type { ReactNode } from 'react';
import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import type { PayloadOutcome } from '../model';

const messages = defineMessages({
  payoutToOne: { id: 'PredictionFooter.payoutToOne', defaultMessage: '{pointsCount} go to {topUser}' },
  payoutToMany: {
    id: 'PredictionFooter.payoutToMany',
    defaultMessage:
      '{otherUsers, plural, one {{pointsCount} go to {topUser} and {topUser2}} other {{pointsCount} go to {topUser} and # others}}',
  },
  oneOther: { id: 'PredictionFooter.oneOther', defaultMessage: '1 other' },
});

/** Who shares the points of a prediction. Null if nobody's name is known. */
export function payoutText(intl: IntlShape, winner: PayloadOutcome, pointsCount: string): string | null;
export function payoutText(intl: IntlShape, winner: PayloadOutcome, pointsCount: ReactNode): ReactNode;
export function payoutText(
  { formatMessage }: IntlShape,
  { totalUsers, topPredictors: [first, second] = [] }: PayloadOutcome,
  pointsCount: ReactNode,
): ReactNode {
  if (!first?.displayName) return null;
  return formatMessage(totalUsers === 1 ? messages.payoutToOne : messages.payoutToMany, {
    pointsCount,
    topUser: first.displayName,
    topUser2: second?.displayName || formatMessage(messages.oneOther),
    otherUsers: totalUsers - 1,
  });
}
