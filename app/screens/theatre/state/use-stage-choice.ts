import { useMemo, useState } from 'react';
import { type SourceGroup, theatreSourceGroupPolicy } from '#app/player';
import { type TheatreChannel, type TheatreStage, useTheatreSelector } from '#app/theatre-session';
import type { CorvaleEligibility } from '#app/theatre-session/entry';
import type { TheatrePlayback } from './use-theatre-playback';

interface StageFacts {
  theatreStage: TheatreStage;
  chatOnlyModeActive: boolean;
  audioOnlyModeActive: boolean;
  splitViewEnabled: boolean;
  resolvedSourceGroups: readonly SourceGroup[];
  isPortrait: boolean;
}

/** Whether the Corvale stage is in use. Assumed true until the stream's source groups are known. */
export const corvaleOwnsStage = ({ resolvedSourceGroups: groups, ...facts }: StageFacts): boolean =>
  facts.theatreStage === 'corvale' &&
  !facts.chatOnlyModeActive &&
  !facts.audioOnlyModeActive &&
  facts.isPortrait &&
  (facts.splitViewEnabled || groups.length === 0 || groups.includes('portrait'));

/** Which stage the viewer gets while the phone is upright, and which of the stream's source groups plays. */
export function useStageChoice(
  eligibility: CorvaleEligibility,
  channel: TheatreChannel | null,
  { isChatOnly, isAudioOnly }: Pick<TheatrePlayback, 'isChatOnly' | 'isAudioOnly'>,
) {
  const { multiformat, splitViewEnabled, corvaleEligible } = eligibility;
  const stagePreference = useTheatreSelector((state) => state.stagePreference);
  // The preference can come from another channel, which the viewer watched before a raid.
  const theatreStage = corvaleEligible ? (stagePreference ?? eligibility.entryStage) : 'classic';
  const [appliedGroup, setAppliedGroup] = useState<SourceGroup>(eligibility.initialSourceGroup);
  const { sourceGroups, canSetLandscapeGroup, servesPortraitGroup } = theatreSourceGroupPolicy({
    multiformat,
    stream: channel?.stream,
    isPortrait: true,
  });
  const isCorvaleUpright = corvaleOwnsStage({
    theatreStage,
    chatOnlyModeActive: isChatOnly,
    audioOnlyModeActive: isAudioOnly,
    splitViewEnabled,
    resolvedSourceGroups: sourceGroups,
    isPortrait: true,
  });
  return useMemo(
    () => ({
      /** What was decided when the channel opened. */
      eligibility,
      theatreStage,
      isCorvaleUpright,
      sourceGroups,
      canSetLandscapeGroup,
      servesPortraitGroup,
      /** The source group that is playing. */
      appliedGroup,
      setAppliedGroup,
    }),
    [
      eligibility,
      theatreStage,
      isCorvaleUpright,
      sourceGroups,
      canSetLandscapeGroup,
      servesPortraitGroup,
      appliedGroup,
    ],
  );
}

export type StageChoice = ReturnType<typeof useStageChoice>;
