import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { GestureExclusionView } from '#app/host';
import { dvrBarMessages } from '../../../dvr/bar';
import { ScrubArea } from '../../../dvr/scrubber';
import { barStyles } from './geometry';

/** A bare track in place of the scrubber. Any attempt to use it explains why rewind is unavailable. */
export const CorvaleDvrUnavailableBar = ({ message, onExplain }: { message: string; onExplain(): void }) => (
  <GestureExclusionView>
    <ScrubArea
      onStart={onExplain}
      onTap={onExplain}
      onStep={onExplain}
      accessibilityLabel={useIntl().formatMessage(dvrBarMessages.bar)}
      accessibilityValue={{ min: 0, max: 1, now: 1, text: message }}
      style={barStyles.band}
      testID="corvale-dvr-unavailable-bar"
    >
      <View style={barStyles.track} />
    </ScrubArea>
  </GestureExclusionView>
);
