import { ScrubArea as PlayerScrubArea, type ScrubAreaProps } from '#app/player/scrub';
import { dvrScrubGesture } from '../hold';

export type { ScrubPoint, ScrubStep } from '#app/player/scrub';

/** The touch band of the theatre's scrubbers. During a drag, the other gestures on the video yield. */
export function ScrubArea(props: ScrubAreaProps) {
  return (
    <PlayerScrubArea
      {...props}
      onStart={() => {
        dvrScrubGesture.active = true;
        props.onStart?.();
      }}
      onFinish={() => {
        dvrScrubGesture.active = false;
        props.onFinish?.();
      }}
    />
  );
}
