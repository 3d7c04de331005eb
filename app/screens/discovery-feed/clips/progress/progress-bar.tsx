/*
 * Draws the active clip's bar from two sources: the reported progress, which renders it, and the
 * position ref, which is sampled and doesn't.
 */
import { StyleSheet, View } from 'react-native';
import { useActiveClipProgress, useClipProgressPublisher, useClipScrubbingEnabled } from './provider';
import { type ClipMotion, ProgressTrack, useGlidingPosition } from './track';

/**
 * Hidden by opacity, so the bar stays mounted and its glide goes on.
 */
function ClipProgressBar({ visible, testID, ...motion }: ClipMotion & { visible: boolean; testID: string }) {
  const position = useGlidingPosition(motion);
  return (
    <View pointerEvents="none" aria-hidden style={[styles.bar, { opacity: Number(visible) }]} testID={testID}>
      <ProgressTrack position={position} duration={motion.duration} height={2} />
    </View>
  );
}

/** The feed's plain progress bar. With scrubbing enabled, each card shows its own scrubber instead. */
export function ActiveClipProgressBar() {
  const publisher = useClipProgressPublisher();
  const progress = useActiveClipProgress();
  const isScrubbingEnabled = useClipScrubbingEnabled();
  if (!publisher || !progress || isScrubbingEnabled) return null;
  // The id becomes the key, so another clip mounts a new bar that starts at its own position
  // instead of gliding over from the last clip's.
  const { clipId, ...bar } = progress;
  return (
    <ClipProgressBar
      key={clipId}
      {...bar}
      positionRef={publisher.positionRef}
      testID="feed-clip-progress-active"
    />
  );
}

const styles = StyleSheet.create({ bar: { position: 'absolute', left: 0, right: 0, bottom: 0 } });
