import { useMemo } from 'react';
import { offersVideoLayoutBar } from '#app/player';
import type { CorvaleEligibility } from '#app/theatre-session/entry';
import type { VideoLayoutInput } from '../contracts';
import type { TheatreFacts } from './theatre-facts';
import type { StageChoice } from './use-stage-choice';

/** What the controls that switch between the vertical and the classic view need, and whether they are offered. */
export function useVideoLayout(
  { gate, corvaleEligible, splitViewEnabled }: CorvaleEligibility,
  { theatreStage, sourceGroups, canSetLandscapeGroup, servesPortraitGroup, appliedGroup }: StageChoice,
  { playback, layout, gates }: Pick<TheatreFacts, 'playback' | 'layout' | 'gates'>,
) {
  const { trackUi } = gates;
  const { rotation } = layout;
  const { isCasting, adIsPlaying } = playback;
  const hasVideoStage = !playback.isChatOnly && !playback.isAudioOnly;
  const videoLayout = useMemo<VideoLayoutInput>(
    () => ({
      canSetLandscapeGroup,
      servesPortraitGroup,
      appliedGroup,
      theatreStage,
      trackUi,
      castingActive: isCasting,
      hasVideoStage,
      splitViewEnabled,
      onReturnToVertical() {
        if (!rotation.isPortrait) rotation.rotate();
      },
    }),
    [
      canSetLandscapeGroup,
      servesPortraitGroup,
      appliedGroup,
      theatreStage,
      trackUi,
      isCasting,
      hasVideoStage,
      splitViewEnabled,
      rotation,
    ],
  );
  const entryServesPortrait = gate.sourceGroups.includes('portrait');
  const offersViewModeBar =
    corvaleEligible &&
    offersVideoLayoutBar({ adIsPlaying, sourceGroups, entryServesPortrait, hasVideoStage });
  return { videoLayout, offersViewModeBar };
}
