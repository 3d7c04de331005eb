import { createContext, useContext } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { commonColors, LoadingSpinner, ThemeRegion } from '#app/components';
import { isVideoSurfaceLoading, type TheatreState, useTheatreSelector } from '#app/theatre-session';
import { isLoadedDuration } from '../dvr';
import { messages } from './messages';

/** How far below the middle of the video its loading ring is, in points. */
export const LoadingRingOffsetContext = createContext(0);

/** Whether the viewer has rewound, and waits for the archive or for another place in it. */
export function selectDvrSeeking(state: TheatreState): boolean {
  const isArchiveComing = !isLoadedDuration(state.playbackDuration) && !state.videoFirstFrame;
  return state.dvrContent !== null && (state.playbackState === 'buffering' || isArchiveComing);
}

export const selectVideoLoading = (state: TheatreState): boolean =>
  isVideoSurfaceLoading(
    state.videoLoadingContext,
    state.isPlaybackActive,
    state.playbackState,
    selectDvrSeeking(state),
    state.videoFirstFrame,
  );

/** Whether the theatre's video shows that it is loading. */
export const useTheatreVideoLoading = (): boolean => useTheatreSelector(selectVideoLoading);

/** Whether the video is about to play. One that is paused or cast can stay in its loading state. */
export const useTheatrePlaybackPreparing = (): boolean =>
  useTheatreSelector(
    (state) => state.isPlaybackActive && (state.playbackState === 'loading' || selectDvrSeeking(state)),
  );

const TEST_ID = 'theatre-video-loading-spinner';

export function TheatreVideoLoadingSpinner() {
  const isLoading = useTheatreVideoLoading();
  const offsetY = useContext(LoadingRingOffsetContext);
  const { formatMessage } = useIntl();
  if (!isLoading) return null;
  return (
    <View
      pointerEvents="none"
      style={[StyleSheet.absoluteFill, styles.centred, { transform: [{ translateY: offsetY }] }]}
      testID={TEST_ID}
    >
      <ThemeRegion theme="overlay" style={styles.clear}>
        <LoadingSpinner
          color={commonColors.white}
          delay={0}
          accessibilityLabel={formatMessage(messages.loading)}
          testID={`${TEST_ID}-spinner`}
        />
      </ThemeRegion>
    </View>
  );
}

const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  // The shadow keeps the white ring visible on bright video.
  clear: { backgroundColor: 'transparent', filter: `drop-shadow(0 0 4px ${commonColors.opacBlack7})` },
});
