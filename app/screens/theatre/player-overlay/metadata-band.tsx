import { useApolloClient } from '@apollo/client/react';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTextScale, useTheme } from '#app/components';
import { rereadQueries } from '#app/graphql';
import {
  type TheatreLayoutMode,
  useMaybeTheatreSelector,
  useTheatreSelector,
  useTheatreStoreApi,
} from '#app/theatre-session';
import { useMetadataVisibility } from '../layout';
import { useLiveTheatre } from '../state';
import { CONTROLS_HEIGHT } from './classic-player-controls';
import { useHasNoticeButtons } from './sub-only/notices';

/** The height of two lines and a row of buttons at normal text size, which explain why there is no video. */
const NOTICE_HEIGHT = 96;

export const hasLandscapeMetadataBand = (stageMode: TheatreLayoutMode, enabled: boolean): boolean =>
  enabled && stageMode !== 'portrait';

/** Whether the band is on screen now: it comes and goes with the controls. */
export function useHasLandscapeMetadataBand(
  stageMode: TheatreLayoutMode,
  shouldHide = false,
  enabled = true,
): boolean {
  const isShown = useMetadataVisibility() !== 'hidden';
  return isShown && !shouldHide && hasLandscapeMetadataBand(stageMode, enabled);
}

/** Refetches the channel after a change of the viewer's subscription, as soon as the band shows. */
function useRefreshWhenPresent(isPresent: boolean): void {
  const client = useApolloClient();
  const seq = useMaybeTheatreSelector((state) => state.subscriptionRefreshSeq, 0);
  const handled = useRef(seq);
  useEffect(() => {
    if (!isPresent || seq === handled.current) return;
    handled.current = seq;
    rereadQueries(client, ['NativeChannelLiveQuery']);
  }, [isPresent, seq, client]);
}

interface FullBleedMetadataBandProps {
  stageMode: TheatreLayoutMode;
  metadata: ReactNode;
  shouldHideMetadata?: boolean;
  onLayout?(event: LayoutChangeEvent): void;
}

/** Frames the channel's metadata along the bottom of a landscape video. */
export function FullBleedMetadataBand({
  stageMode,
  metadata,
  shouldHideMetadata,
  onLayout,
}: FullBleedMetadataBandProps) {
  const { colors } = useTheme();
  const insets = useSafeAreaInsets();
  const isPresent = useHasLandscapeMetadataBand(stageMode, shouldHideMetadata);
  useRefreshWhenPresent(isPresent);
  if (!isPresent || !metadata) return null;
  // There the stage keeps the video, and all that lies on it, off the screen's edges.
  const isBesideChat = stageMode === 'landscape-column-chat';
  return (
    <View
      style={{
        paddingLeft: isBesideChat ? 0 : insets.left,
        paddingRight: isBesideChat ? 0 : insets.right,
        paddingBottom: insets.bottom,
        backgroundColor: colors.backgroundElevation1,
      }}
      pointerEvents="box-none"
      onLayout={onLayout}
      testID="theatre-fullbleed-metadata-band"
    >
      {metadata}
    </View>
  );
}

/** Whether a band of this height leaves too little of the video for the buttons above it. */
function useIsTooHigh(bandHeight: number): boolean {
  const videoHeight = useTheatreSelector(
    (state) => state.videoDisplaySize?.height ?? Number.POSITIVE_INFINITY,
  );
  const noticeHeight = NOTICE_HEIGHT * useTextScale();
  // A notice stays in the middle of the video, and the controls move up.
  return useHasNoticeButtons()
    ? bandHeight > (videoHeight - noticeHeight) / 2
    : bandHeight > videoHeight - CONTROLS_HEIGHT;
}

/** The band. Its height goes into the store, so that controls, captions and chat stay above it. */
export function MeasuredMetadataBand({ metadata }: Pick<FullBleedMetadataBandProps, 'metadata'>) {
  const store = useTheatreStoreApi();
  const { stageMode, videoFullScreen } = useLiveTheatre('layout');
  const controls = useLiveTheatre('controls');
  // Kept while the band is hidden, so that the controls don't jump as they fade. A visible band is empty while the
  // viewer writes, and the controls need its place.
  const [lastHeight, setLastHeight] = useState(0);
  const isTooHigh = useIsTooHigh(lastHeight);
  const height = hasLandscapeMetadataBand(stageMode, !videoFullScreen && !isTooHigh) ? lastHeight : 0;
  useEffect(() => store.getState().setMetadataBandHeight(height), [store, height]);
  return (
    <View
      onTouchStart={controls.registerInteraction}
      onFocus={controls.registerInteraction}
      // Stays mounted, since a wider video makes it lower: only its measured height tells when it fits again.
      style={isTooHigh && styles.measuredOnly}
      aria-hidden={isTooHigh}
      {...{ inert: isTooHigh }}
    >
      <FullBleedMetadataBand
        stageMode={stageMode}
        metadata={metadata}
        shouldHideMetadata={videoFullScreen}
        onLayout={({ nativeEvent: { layout } }) => setLastHeight(layout.height)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  measuredOnly: { position: 'absolute', left: 0, right: 0, bottom: 0, opacity: 0, pointerEvents: 'none' },
});
