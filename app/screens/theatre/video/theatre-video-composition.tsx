import type { ReactNode } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { commonColors } from '#app/components';
import { useTheatreStoreApi } from '#app/theatre-session';
import type { StagePresentation } from '../contracts';
import { LoadingRingOffsetContext } from './loading';

interface TheatreVideoCompositionProps {
  /** `TheatrePlayerSurface`, always at the same place of the tree. */
  playerElement: ReactNode;
  presentation: Pick<StagePresentation, 'videoChromeSlot' | 'castCoverContent' | 'loadingRingOffsetY'>;
  /** False while the video plays on another screen. */
  showsLocalVideo: boolean;
}

/** Lays the stage's chrome over the player. The player's own place in the tree never changes, only what is around it. */
export function TheatreVideoComposition(props: TheatreVideoCompositionProps) {
  const { playerElement, presentation, showsLocalVideo } = props;
  const { videoChromeSlot, castCoverContent, loadingRingOffsetY = 0 } = presentation;
  const store = useTheatreStoreApi();
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    const { width, height } = nativeEvent.layout;
    const { videoDisplaySize: before, setVideoDisplaySize } = store.getState();
    if (before?.width !== width || before.height !== height) setVideoDisplaySize({ width, height });
  };
  return (
    <LoadingRingOffsetContext value={loadingRingOffsetY}>
      <View style={styles.frame} onLayout={onLayout} testID="theatre-video">
        {playerElement}
        {!showsLocalVideo && <View style={styles.cover}>{castCoverContent}</View>}
        {videoChromeSlot}
      </View>
    </LoadingRingOffsetContext>
  );
}

const styles = StyleSheet.create({
  frame: {
    ...StyleSheet.absoluteFill,
    overflow: 'hidden',
    backgroundColor: commonColors.black,
  },
  cover: { ...StyleSheet.absoluteFill, backgroundColor: commonColors.black },
});
