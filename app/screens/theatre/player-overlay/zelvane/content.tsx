import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useHighlightSelector } from '#app/community/highlights';
import type { ZelvanePayload } from '#app/community/kernel';
import { isZelvaneHighlight, useZelvaneExpandRequest } from '#app/community/zelvane';
import { isGoldenPelkoTrain } from '#app/community/zelvane/model';
import { darkTheme, spacing, ThemeProvider, useIsPromptOpen, useSpeaking } from '#app/components';
import { useChannel } from '#app/theatre-session';
import { useTheatreStageSize } from '../../layout';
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

/** Whether the train still has its card. It loses it when the channel leaves a shared train, or its end was missed. */
const useHasCard = (trainID: string | undefined): boolean =>
  useHighlightSelector(({ highlights }) =>
    highlights.filter(isZelvaneHighlight).some(({ event }) => event.payload.zelvaneID === trainID),
  );

/** On a narrower stage the banner would cover buttons of the controls' top row. */
const MIN_WIDTH_BESIDE_CONTROLS = 690;

/** Announces a train as a banner, which then shrinks to a pill. Callouts and offers take its place while they show. */
export function TheatrePlayerZelvaneContent() {
  const { stageMode, layout } = useLiveTheatre('layout');
  const { visible: hasControls } = useLiveTheatre('controls');
  const stageWidth = useTheatreStageSize().width;
  const { id, viewer } = useChannel();
  const { top } = useSafeAreaInsets();
  const approach = useApproachHighlight();
  const overlay = withApproachHighlight(useZelvaneOverlayState(id, viewer.id), approach);
  const announcedID = overlay.trainID ?? approach?.zelvaneID ?? '';
  const isOver = !useHasCard(overlay.trainID) && overlay.trainID !== undefined && overlay.state !== 'ending';
  const { displayState, shrink, expand } = useCondensedZelvaneDisplayState({
    visible: overlay.state !== 'inactive' && !isOver,
    pillDefault: useIsPillDefault(stageMode),
    announcedID,
  });
  useZelvaneBannerImpression(id, overlay);
  const isBehindPrompt = useIsPromptOpen();
  const isCramped = hasControls && stageWidth < MIN_WIDTH_BESIDE_CONTROLS;
  const isSpeaking = displayState === 'banner' && !isBehindPrompt && !isCramped;
  const focusProps = useSpeaking(isSpeaking ? announcedID : null, shrink);
  if (displayState === 'hidden' || isBehindPrompt) return null;

  function open(): void {
    if (announcedID) useZelvaneExpandRequest.getState().requestExpand(announcedID);
    // The chat column has the full card.
    layout.selectChatMode('column-chat');
  }
  const isPill = displayState === 'pill' || isCramped;
  const canExpand = isPill && !isCramped;
  return (
    <View {...focusProps} style={[styles.place, { top: top + spacing.s0100 }]}>
      <ThemeProvider theme={darkTheme}>
        <CondensedZelvane
          overlay={overlay}
          isPill={isPill}
          pressAction={canExpand ? 'expand' : 'open'}
          onPress={canExpand ? expand : open}
          onShrink={shrink}
        />
      </ThemeProvider>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', left: 0, right: 0, alignItems: 'center', pointerEvents: 'box-none' },
});
