import { type IntlShape, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { defineMessages } from '#app/components';
import { highlightRegistrationLabels } from '../../highlights';
import { spokenTimeRemaining } from '../../zelvane/texts';
import type { TrovikEndingPhase, TrovikPayload } from '../model';
import { useTrovikSpokenCountdown } from './countdown';

const messages = defineMessages({
  bursting: { id: 'AXpo46', defaultMessage: '{cardName}, bursting open' },
  finalSwing: { id: '7xNlUt', defaultMessage: '{cardName}, {displayName} landed the final swing' },
  rewards: { id: '921NJq', defaultMessage: '{cardName}, look what fell out' },
  timesUp: { id: 'Y6x80P', defaultMessage: "{cardName}, time's up" },
  remaining: { id: '61NaoW', defaultMessage: '{cardName}, {timeRemaining} remaining' },
});

function trovikCardAccessibleName(
  { formatMessage }: IntlShape,
  cardName: string,
  timeRemaining: string | null | undefined,
  phase: TrovikEndingPhase | undefined,
  displayName: string | undefined,
): string {
  switch (phase) {
    case 'broken':
      return formatMessage(messages.bursting, { cardName });
    case 'final_swing':
      return displayName ? formatMessage(messages.finalSwing, { cardName, displayName }) : cardName;
    case 'rewards':
      return formatMessage(messages.rewards, { cardName });
    case 'timed_out':
    case 'retracting':
    case 'times_up':
      return formatMessage(messages.timesUp, { cardName });
    default:
      return timeRemaining ? formatMessage(messages.remaining, { cardName, timeRemaining }) : cardName;
  }
}

/** Covers the banner with the one element that a screen reader meets in its place. */
export function TrovikBannerLabel({ payload }: { payload: TrovikPayload }) {
  const { expiresAt, postEndPhase, breakerDisplayName } = payload;
  const intl = useIntl();
  const seconds = useTrovikSpokenCountdown(expiresAt, postEndPhase !== undefined);
  const label = trovikCardAccessibleName(
    intl,
    intl.formatMessage(highlightRegistrationLabels.trovik),
    spokenTimeRemaining(intl, seconds),
    postEndPhase,
    breakerDisplayName,
  );
  return (
    <View style={StyleSheet.absoluteFill} accessible accessibilityRole="image" accessibilityLabel={label} />
  );
}
