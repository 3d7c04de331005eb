import { useState } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { CoreText, defineMessages } from '#app/components';
import { clock, toPhoneTime } from '#app/platform';
import type { PredictionPayload, PredictionPhase } from '../model';

export const statusMessages = defineMessages({
  open: { id: 'PredictionStatus.open', defaultMessage: 'Predict with Channel Points' },
  locked: { id: 'PredictionStatus.locked', defaultMessage: 'Submissions closed' },
  canceled: { id: 'PredictionStatus.canceled', defaultMessage: 'Prediction canceled' },
  resolved: { id: 'PredictionStatus.resolved', defaultMessage: 'Prediction ended' },
  justEnded: { id: 'PredictionStatus.justEnded', defaultMessage: 'Prediction just ended' },
  endedAgo: { id: 'PredictionStatus.endedAgo', defaultMessage: 'Prediction ended {time}' },
  refunded: { id: 'PredictionStatus.refunded', defaultMessage: 'All points have been refunded.' },
  picked: { id: 'PredictionCard.picked', defaultMessage: 'You predicted “{outcome}”' },
  nobodyWon: { id: 'PredictionStatus.nobodyWon', defaultMessage: 'Nobody thought this would happen' },
});

function endedText(intl: IntlShape, elapsedMs: number): string {
  if (Number.isNaN(elapsedMs)) return intl.formatMessage(statusMessages.resolved);
  if (elapsedMs < 60_000) return intl.formatMessage(statusMessages.justEnded);
  const minutes = Math.round(Math.round(elapsedMs / 1000) / 60);
  const hours = Math.round(minutes / 60);
  const ago = (count: number, unit: 'minute' | 'hour' | 'day') =>
    intl.formatRelativeTime(-count, unit, { numeric: 'always' });
  const time =
    minutes < 60
      ? ago(minutes, 'minute')
      : hours < 24
        ? ago(hours, 'hour')
        : ago(Math.round(hours / 24), 'day');
  return intl.formatMessage(statusMessages.endedAgo, { time });
}

export function DetailsStatusLine({
  payload,
  phase,
}: {
  payload: PredictionPayload;
  phase: PredictionPhase;
}) {
  const intl = useIntl();
  const [shownAtMs] = useState(() => clock().now());
  return (
    <CoreText color="alt" testID="prediction-status">
      {phase === 'resolved'
        ? endedText(intl, shownAtMs - toPhoneTime(Date.parse(payload.endedAt ?? '')))
        : intl.formatMessage(statusMessages[phase])}
    </CoreText>
  );
}
