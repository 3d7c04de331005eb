import type { TheatreLayoutMode } from '#app/theatre-session';

/** Whether the stage has a slot for a push-down ad: only under the portrait video. */
export const hasLowerThirdPushdownSlot = (stageMode: TheatreLayoutMode): boolean => stageMode === 'portrait';

/** Where the sponsor's ribbon is rendered. */
export const resolveChannelSkinsRibbonSlot = (
  stageMode: TheatreLayoutMode,
): 'below-player' | 'player-bottom-strips' =>
  stageMode === 'portrait' ? 'below-player' : 'player-bottom-strips';
