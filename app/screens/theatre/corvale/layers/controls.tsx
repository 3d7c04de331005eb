import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { TheatreControlsProps, VideoLayoutInput } from '../../contracts';
import type { TheatreTransportControls } from '../../player-overlay';
import { CORVALE_COMPOSER_HEIGHT, useCorvaleChatInputSurfaceActive } from '../chat-band';
import { CorvaleControlsOverlay, CorvaleViewModeBar } from '../controls';
import { CorvaleCoachMarkAnchor } from '../first-run';

interface CorvaleControlsProps {
  theatre: TheatreControlsProps;
  transport: TheatreTransportControls;
  /** The choice between the vertical and the classic view; null when there is none. */
  videoLayout: VideoLayoutInput | null;
  /** The video's height in split view, where the controls cover only the video. */
  splitVideoHeight: number | null;
  hasComposer: boolean;
}

/** Places the controls overlay: over the video in split view, else over the whole stage, above the composer. */
export const CorvaleControls = memo(function CorvaleControls(props: CorvaleControlsProps) {
  const { theatre, videoLayout, splitVideoHeight } = props;
  const insets = useSafeAreaInsets();
  const bounded = splitVideoHeight !== null;
  const isInputActive = useCorvaleChatInputSurfaceActive();
  // The keyboard or a tray moves the composer up, into the controls' place.
  if (isInputActive && !bounded) return null;
  return (
    <View
      style={[StyleSheet.absoluteFill, bounded && { top: insets.top, height: splitVideoHeight }]}
      pointerEvents="box-none"
    >
      <CorvaleControlsOverlay
        theatre={theatre}
        transport={props.transport}
        bounded={bounded}
        bottomInset={insets.bottom + (props.hasComposer ? CORVALE_COMPOSER_HEIGHT : 0)}
        rotateCoachMark={<CorvaleCoachMarkAnchor mark="rotate" />}
        viewModeBar={
          videoLayout && (
            <CorvaleViewModeBar
              videoLayout={videoLayout}
              classicCoachMark={<CorvaleCoachMarkAnchor mark="switchToClassic" />}
              disabled={videoLayout.castingActive}
            />
          )
        }
      />
    </View>
  );
});
