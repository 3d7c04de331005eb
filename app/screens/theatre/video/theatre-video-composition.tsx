/*
 * Stacks everything a theatre shows of its video in one clipped frame: the backdrop, then the
 * player in a layer that zooms, then a cover while casting, and the chrome on top. The frame is
 * the target of the player's gestures, whose hook returns the style that moves the zoom layer. Its
 * measured size goes to the theatre store, and the loading ring's offset reaches descendants
 * through context.
 */
import type { ReactNode } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { commonColors } from '#app/components';
import { useTheatreStoreApi } from '#app/theatre-session';
import type { StagePresentation } from '../contracts';
import { useLiveTheatre } from '../state';
import { usePlayerGestureResponder } from './gestures';
import { LoadingRingOffsetContext } from './loading';

interface TheatreVideoCompositionProps {
  /** `TheatrePlayerSurface`, always at the same place of the tree. */
  playerElement: ReactNode;
  presentation: Pick<
    StagePresentation,
    | 'videoChromeSlot'
    | 'castCoverContent'
    | 'loadingRingOffsetY'
    | 'pinnedVideoAspectRatio'
    | 'pinnedVideoMargin'
    | 'videoBackdrop'
    | 'videoFrameStyle'
  >;
}

/** Lays the stage's chrome over the player. The player's place in the tree never changes, only what is around it. */
export function TheatreVideoComposition(props: TheatreVideoCompositionProps) {
  const { playerElement, presentation } = props;
  // Without `aspectRatio` the player fills the frame, and `margin` then has no effect on its
  // style.
  const {
    videoChromeSlot,
    castCoverContent,
    loadingRingOffsetY = 0,
    pinnedVideoAspectRatio: aspectRatio,
    pinnedVideoMargin: margin = 0,
  } = presentation;
  const store = useTheatreStoreApi();
  const { playerMode } = useLiveTheatre('playback');
  const { isGated, ageVerificationPresenting } = useLiveTheatre('gates');
  const { minimizeTheatre } = useLiveTheatre('actions');
  // The gestures get the same `aspectRatio` and `margin` as the player's style below. Change them
  // together, or the gestures will reckon with another picture box than the one on screen.
  const { gesture, boxRef, zoomStyle } = usePlayerGestureResponder(
    {
      hasPicture: playerMode === 'video' && !isGated,
      ageVerificationPresenting,
      minimizeTheatre,
    },
    aspectRatio,
    margin,
  );
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    const { width, height } = nativeEvent.layout;
    const { videoDisplaySize: before, setVideoDisplaySize } = store.getState();
    // The store is written only when the size differs. With no size yet, `before?.width` is
    // undefined and differs from any number, so `before.height` is read only when `before` exists.
    if (before?.width !== width || before.height !== height) setVideoDisplaySize({ width, height });
  };
  // Later siblings draw over earlier ones, so their order is the stacking order. A change of
  // `aspectRatio` swaps only the inner view's style: another wrapper there would make React
  // unmount the player and start it anew.
  return (
    <LoadingRingOffsetContext value={loadingRingOffsetY}>
      <GestureDetector gesture={gesture}>
        <View
          ref={boxRef}
          collapsable={false}
          style={[styles.frame, presentation.videoFrameStyle]}
          onLayout={onLayout}
          testID="theatre-video"
        >
          {presentation.videoBackdrop}
          <Animated.View style={[StyleSheet.absoluteFill, zoomStyle]} testID="theatre-video-zoom">
            <View
              style={
                aspectRatio
                  ? [styles.pinned, { aspectRatio, left: margin, right: margin }]
                  : StyleSheet.absoluteFill
              }
            >
              {playerElement}
            </View>
          </Animated.View>
          {playerMode === 'casting' && <View style={styles.cover}>{castCoverContent}</View>}
          {videoChromeSlot}
        </View>
      </GestureDetector>
    </LoadingRingOffsetContext>
  );
}

/**
 * A pinned player gets its width from the two margins and its height from the ratio. In a frame
 * 390 wide, a margin of 15 and a ratio of 0.5625 give 360 by 640, hung from the top edge.
 */
const styles = StyleSheet.create({
  frame: {
    ...StyleSheet.absoluteFill,
    overflow: 'hidden',
    backgroundColor: commonColors.black,
  },
  pinned: { position: 'absolute', top: 0 },
  cover: { ...StyleSheet.absoluteFill, backgroundColor: commonColors.black },
});
