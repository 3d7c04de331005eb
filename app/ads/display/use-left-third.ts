import { useControllerState } from '#app/platform';
import { sdaState } from '#app/player';
import type { TheatreLayoutMode } from '#app/theatre-session';
import { SKYSCRAPER_ASPECT_RATIO } from './layout';

interface LeftThirdInput {
  stageMode: TheatreLayoutMode;
  streamDisplayAdsEnabled: boolean;
  safeAreaLeftInset: number;
  stageHeight: number;
}

function isLeftThirdLive(): boolean {
  const state = sdaState.getState();
  return state.active && state.format === 'leftThird';
}

/** Whether a left third has its own strip beside the stage, and how far the stage moves right for it. */
export function useLeftThirdSda(input: LeftThirdInput) {
  const { stageMode, streamDisplayAdsEnabled, safeAreaLeftInset, stageHeight } = input;
  const leftStripAvailable = stageMode === 'landscape-one-chat' || stageMode === 'landscape-no-chat';
  const isLeftThirdActive =
    useControllerState(sdaState, isLeftThirdLive) && streamDisplayAdsEnabled && leftStripAvailable;
  const leftThirdInset = isLeftThirdActive ? safeAreaLeftInset + SKYSCRAPER_ASPECT_RATIO * stageHeight : 0;
  return { leftStripAvailable, isLeftThirdActive, leftThirdInset };
}
