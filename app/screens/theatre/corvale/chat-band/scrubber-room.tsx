import Animated from 'react-native-reanimated';
import { useReduceMotion } from '#app/platform';
import { CORVALE_SCRUBBER_HEIGHT } from '../../dvr';
import { useHasCorvaleControls } from '../frame';
import { CORVALE_BUTTON_ROW_HEIGHT } from './geometry';
import { useCorvaleChatInputSurfaceActive } from './size-store';

const TRANSITION_MS = 200;

/** Lifts the transcript while the controls show, so that their bottom rows cover no chat line. */
export function ScrubberRoom() {
  const hasControls = useHasCorvaleControls();
  const isInputActive = useCorvaleChatInputSurfaceActive();
  const isMotionReduced = useReduceMotion();
  return (
    <Animated.View
      pointerEvents="none"
      style={{
        height: hasControls && !isInputActive ? CORVALE_BUTTON_ROW_HEIGHT + CORVALE_SCRUBBER_HEIGHT : 0,
        transitionProperty: 'height',
        transitionDuration: isMotionReduced ? 0 : TRANSITION_MS,
      }}
    />
  );
}
