import { useMemo, useState } from 'react';
import { type SourceGroup, theatreSourceGroupPolicy } from '#app/player';
import { useTheatreSelector } from '#app/theatre-session';
import type { CorvaleEligibility } from '#app/theatre-session/entry';
import { corvaleOwnsStage } from '../video';
import type { TheatreFacts } from './theatre-facts';

/** Which stage the viewer gets while the phone is upright, and which of the stream's source groups plays. */
export function useStageChoice(
  eligibility: CorvaleEligibility,
  { channel, playback }: Pick<TheatreFacts, 'channel' | 'playback'>,
) {
  const { multiformat, splitViewEnabled } = eligibility;
  const theatreStage = useTheatreSelector((state) => state.stagePreference) ?? eligibility.entryStage;
  const [appliedGroup, setAppliedGroup] = useState<SourceGroup>(eligibility.initialSourceGroup);
  const { sourceGroups, canSetLandscapeGroup, servesPortraitGroup } = theatreSourceGroupPolicy({
    multiformat,
    stream: channel.channel?.stream,
    isPortrait: true,
  });
  const isCorvaleUpright = corvaleOwnsStage({
    theatreStage,
    chatOnlyModeActive: playback.isChatOnly,
    audioOnlyModeActive: playback.isAudioOnly,
    splitViewEnabled,
    resolvedSourceGroups: sourceGroups,
    isPortrait: true,
  });
  return useMemo(
    () => ({
      theatreStage,
      isCorvaleUpright,
      sourceGroups,
      canSetLandscapeGroup,
      servesPortraitGroup,
      appliedGroup,
      setAppliedGroup,
    }),
    [theatreStage, isCorvaleUpright, sourceGroups, canSetLandscapeGroup, servesPortraitGroup, appliedGroup],
  );
}

export type StageChoice = ReturnType<typeof useStageChoice>;
