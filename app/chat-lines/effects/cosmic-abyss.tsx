/*
 * Plays one bundled clip behind a message and holds it on a fixed frame while paused. The native
 * view reports the clip's length through its load callback, that length goes into state, and an
 * effect then uses it to seek through the ref.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { type LoopingVideoCommands, LoopingVideoView } from '#app/host';
import { endpoints } from '#app/platform';
import { Backdrop } from './backdrop';

const COSMIC_ABYSS_VIDEO_PATH = '/power-ups/cosmic-abyss-tall.mp4';
/** Where in the clip a paused backdrop rests. */
const STILL_PROGRESS = 0.2;

interface CosmicAbyssBackdropProps {
  paused: boolean;
  /** Called when the video can't be played. */
  onUnavailable?(): void;
}

/** A looping video of deep space. */
export function CosmicAbyssBackdrop({ paused, onUnavailable }: CosmicAbyssBackdropProps) {
  const video = useRef<LoopingVideoCommands>(null);
  const [duration, setDuration] = useState(0);
  // Pausing and loading can come in either order, so the effect waits for both. Until the load
  // callback runs, duration is 0 and no seek is made. A duration of 10 rests at 2.
  useEffect(() => {
    if (paused && duration > 0) video.current?.seek(duration * STILL_PROGRESS);
  }, [paused, duration]);
  return (
    <Backdrop testID="chat-message-effect-cosmic-abyss-backdrop">
      <LoopingVideoView
        ref={video}
        uri={`${endpoints().staticAssets}${COSMIC_ABYSS_VIDEO_PATH}`}
        paused={paused}
        onLoad={(loaded) => setDuration(loaded.duration)}
        onError={() => onUnavailable?.()}
        style={StyleSheet.absoluteFill}
        testID="chat-message-effect-cosmic-abyss-video"
      />
    </Backdrop>
  );
}
