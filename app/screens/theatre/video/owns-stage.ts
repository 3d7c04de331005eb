import type { SourceGroup } from '#app/player';
import type { TheatreStage } from '#app/theatre-session';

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
