import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { CoreText } from '#app/components';
import { countdownAccessibleName, countdownText, spokenTimeRemaining } from '../texts';

export function ZelvaneCountdown({ seconds }: { seconds: number | undefined }) {
  const intl = useIntl();
  if (seconds === undefined) return null;
  const text = countdownText(intl, seconds);
  const label = countdownAccessibleName(intl, spokenTimeRemaining(intl, seconds) ?? text);
  return (
    <View accessible role="timer" aria-label={label} testID="highlight-zelvane-countdown">
      <CoreText type="caption" color="alt" bold tabularNums>
        {text}
      </CoreText>
    </View>
  );
}
