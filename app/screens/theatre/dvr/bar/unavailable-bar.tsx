import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { commonColors } from '#app/components';
import { GestureExclusionView } from '#app/host';
import { ScrubArea } from '../scrubber';
import { barStyles, EDGE_INSET } from './geometry';
import { messages } from './messages';

/** A bare track in place of the rewind bar. Any attempt to use it explains why rewind is unavailable. */
export function DvrUnavailableBar({ message, explain }: { message: string; explain(): void }) {
  const { formatMessage } = useIntl();
  return (
    <GestureExclusionView>
      <ScrubArea
        onStart={explain}
        onTap={explain}
        onStep={explain}
        accessibilityLabel={formatMessage(messages.bar)}
        accessibilityValue={{ min: 0, max: 1, now: 1, text: message }}
        style={barStyles.band}
        testID="dvr-unavailable-bar"
      >
        <View style={[barStyles.track, styles.track]} />
      </ScrubArea>
    </GestureExclusionView>
  );
}

const styles = StyleSheet.create({
  track: { left: EDGE_INSET, right: EDGE_INSET, backgroundColor: commonColors.opacWhite5 },
});
