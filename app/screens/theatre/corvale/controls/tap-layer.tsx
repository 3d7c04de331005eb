import { useCallback } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useLatestRef } from '#app/platform';
import { CORVALE_TOP_OFFSET, useDvrHoldHandlers } from '../../dvr';
import {
  DoubleTapSeekFeedbackLayer,
  DvrHoldSpeedPill,
  playerControlMessages as messages,
  useTheatreTransportControls,
  VideoTapLayer,
} from '../../player-overlay';
import { useLiveTheatre } from '../../state';
import { useCorvaleHoldClearsScreen } from '../identity';

/** Takes the touches on the video: a tap toggles the controls, a double tap seeks, a hold speeds up. */
export function CorvaleTapLayer() {
  const controls = useLiveTheatre('controls');
  const { handleVideoToggle } = useLiveTheatre('layout');
  const { playerMode } = useLiveTheatre('playback');
  const { dvrSkip } = useTheatreTransportControls();
  const { formatMessage } = useIntl();
  const top = useSafeAreaInsets().top + CORVALE_TOP_OFFSET;
  const latest = useLatestRef(controls);
  const hold = useDvrHoldHandlers({
    lockable: true,
    onHoldStart: useCallback(() => latest.current.hide(), [latest]),
  });
  const isHolding = useCorvaleHoldClearsScreen();
  const hasPicture = playerMode === 'video';
  return (
    <>
      <VideoTapLayer
        accessibilityLabel={formatMessage(controls.visible ? messages.hideControls : messages.showControls)}
        onToggle={hasPicture ? handleVideoToggle : undefined}
        dvrSkip={hasPicture ? dvrSkip : undefined}
        hold={hold}
      />
      <DoubleTapSeekFeedbackLayer />
      {isHolding && (
        <View style={[styles.holdSpeed, { top }]} pointerEvents="none">
          <DvrHoldSpeedPill />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  holdSpeed: { position: 'absolute', left: 0, right: 0, alignItems: 'center' },
});
