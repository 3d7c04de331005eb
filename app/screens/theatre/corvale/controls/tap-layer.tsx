import { useCallback } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useLatestRef } from '#app/platform';
import type { TheatreControlsProps } from '../../contracts';
import { CORVALE_TOP_OFFSET, useDvrHoldHandlers } from '../../dvr';
import {
  DoubleTapSeekFeedbackLayer,
  DvrHoldSpeedPill,
  playerControlMessages as messages,
  type TheatreTransportControls,
  VideoTapLayer,
} from '../../player-overlay';
import { useCorvaleHoldClearsScreen } from '../identity';

interface CorvaleTapLayerProps {
  theatre: TheatreControlsProps;
  transport: TheatreTransportControls;
}

/** Takes the touches on the video: a tap toggles the controls, a double tap seeks, a hold speeds up. */
export function CorvaleTapLayer({ theatre, transport }: CorvaleTapLayerProps) {
  const { controls } = theatre;
  const { formatMessage } = useIntl();
  const top = useSafeAreaInsets().top + CORVALE_TOP_OFFSET;
  const latest = useLatestRef(controls);
  const hold = useDvrHoldHandlers({
    lockable: true,
    onHoldStart: useCallback(() => latest.current.hide(), [latest]),
  });
  const isHolding = useCorvaleHoldClearsScreen();
  const hasPicture = theatre.playerMode === 'video';
  return (
    <>
      <VideoTapLayer
        accessibilityLabel={formatMessage(controls.visible ? messages.hideControls : messages.showControls)}
        onToggle={hasPicture ? theatre.handleVideoToggle : undefined}
        dvrSkip={hasPicture ? transport.dvrSkip : undefined}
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
