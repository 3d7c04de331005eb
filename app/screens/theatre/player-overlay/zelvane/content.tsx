import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useHighlightSelector } from '#app/community/highlights';
import type { ZelvanePayload } from '#app/community/kernel';
import { isZelvaneHighlight, useZelvaneExpandRequest } from '#app/community/zelvane';
import { isGoldenPelkoTrain } from '#app/community/zelvane/model';
import { darkTheme, spacing, ThemeProvider } from '#app/components';
import { useChannel } from '#app/theatre-session';
import { useLiveTheatre } from '../../state';
import { CondensedZelvane } from './condensed';
import { useCondensedZelvaneDisplayState, useZelvaneBannerImpression } from './display-hooks';
import { useIsPillDefault } from './eligibility';
import { approachingState, INACTIVE, type ZelvaneOverlayState } from './overlay-state';
import { useZelvaneOverlayState } from './use-overlay-state';

const useApproachHighlight = (): ZelvanePayload | undefined =>
  useHighlightSelector(
    ({ highlights }) =>
      highlights.filter(isZelvaneHighlight).find(({ event }) => event.payload.zelvaneStatus === 'approaching')
        ?.event.payload,
  );

/**
 * Takes the approach of a train from its highlight. Push messages announce an approach only once, and don't say when
 * it ends.
 */
function withApproachHighlight(overlay: ZelvaneOverlayState, approach: ZelvanePayload | undefined) {
  if (overlay.state === 'approaching') return approach ? overlay : INACTIVE;
  if (overlay.state !== 'inactive' || !approach?.approachingEvents) return overlay;
  return approachingState(approach.approachingEvents, isGoldenPelkoTrain(approach));
}

export function TheatrePlayerZelvaneContent() {
  const { stageMode, layout } = useLiveTheatre('layout');
  const { id, viewer } = useChannel();
  const { top } = useSafeAreaInsets();
  const approach = useApproachHighlight();
  const overlay = withApproachHighlight(useZelvaneOverlayState(id, viewer.id), approach);
  const { displayState, shrink, expand } = useCondensedZelvaneDisplayState({
    visible: overlay.state !== 'inactive',
    pillDefault: useIsPillDefault(stageMode),
  });
  useZelvaneBannerImpression(id, overlay);
  if (displayState === 'hidden') return null;

  function open(): void {
    const trainID = overlay.trainID ?? approach?.zelvaneID;
    if (trainID) useZelvaneExpandRequest.getState().requestExpand(trainID);
    // The chat column has the full card.
    layout.selectChatMode('column-chat');
  }
  const isPill = displayState === 'pill';
  return (
    <View style={[styles.place, { top: top + spacing.s0100 }]}>
      <ThemeProvider theme={darkTheme}>
        <CondensedZelvane
          overlay={overlay}
          isPill={isPill}
          onPress={isPill ? expand : open}
          onShrink={shrink}
        />
      </ThemeProvider>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', left: 0, right: 0, alignItems: 'center', pointerEvents: 'box-none' },
});
