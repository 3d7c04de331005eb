import { useIntl } from 'react-intl';
import { CoreText, type CoreTextProps, formatDigitalDuration, useTimeoutCountdown } from '#app/components';

interface PredictionCountdownProps extends Pick<CoreTextProps, 'type' | 'color' | 'testID'> {
  endsAtMs: number;
}

/** The time left to take part. Only this text renders each second; `usePredictionPhase` reports the end. */
export function PredictionCountdown({ endsAtMs, type = 'caption', ...text }: PredictionCountdownProps) {
  const { locale } = useIntl();
  const { secondsRemaining } = useTimeoutCountdown(endsAtMs);
  return (
    <CoreText {...text} type={type} tabularNums>
      {formatDigitalDuration(locale, secondsRemaining)}
    </CoreText>
  );
}
