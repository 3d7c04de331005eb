import type { TheatreLayoutMode } from '#app/theatre-session';

/** Only under the upright video is there something that an ad can push down. */
export const hasLowerThirdPushdownSlot = (stageMode: TheatreLayoutMode): boolean => stageMode === 'portrait';

/** Where the notice about ads is drawn. */
export const resolveSdaUpsellSlot = (
  stageMode: TheatreLayoutMode,
): 'below-player' | 'player-bottom-strips' =>
  stageMode === 'portrait' ? 'below-player' : 'player-bottom-strips';
