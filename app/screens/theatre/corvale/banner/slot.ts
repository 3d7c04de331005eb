import { useMemo } from 'react';
import type { EdgeInsets } from 'react-native-safe-area-context';
import { hasCreativeSize } from '#app/ads/display';
import { useControllerState } from '#app/platform';
import { type SdaState, sdaState } from '#app/player';
import type { Size } from '#app/theatre-session';

const CORVALE_BANNER_MAX_HEIGHT_SHARE = 1 / 14;

export interface CorvaleBannerSlotFacts {
  enabled: boolean;
  chromeActive: boolean;
  splitLayout: boolean;
  isTheatreDocked: boolean;
  pipSettled: boolean;
  adIsPlaying: boolean;
}

/** A creative's key, and its size: as the bid states it, or as the stage renders it. */
export interface CorvaleBanner extends Size {
  key: string;
}

export const corvaleBannerSlotAvailable = (facts: CorvaleBannerSlotFacts): boolean =>
  facts.enabled &&
  facts.chromeActive &&
  !(facts.splitLayout || facts.isTheatreDocked || facts.pipSettled || facts.adIsPlaying);

/** Keeps the creative's aspect ratio, within the stage's width and a fourteenth of its height. */
export function corvaleBannerSize(creative: Size, stage: Size): Size | null {
  if (!hasCreativeSize(creative.width, creative.height) || stage.width <= 0 || stage.height <= 0) return null;
  const ratio = creative.width / creative.height;
  const height = Math.min(stage.height * CORVALE_BANNER_MAX_HEIGHT_SHARE, stage.width / ratio);
  return { width: height * ratio, height };
}

function creativeOf(state: SdaState): CorvaleBanner | null {
  if (!state.active || state.format !== 'lowerThird') return null;
  const { adId = '', width, height } = state.bid;
  return { key: `${adId}:${state.break?.sequenceNumber ?? ''}`, width, height };
}

const sameCreative = (a: CorvaleBanner | null, b: CorvaleBanner | null): boolean =>
  a?.key === b?.key && Object.is(a?.width, b?.width) && Object.is(a?.height, b?.height);

/** The banner for a live lower third, and the insets that push the stage's content down by its height. */
export function useCorvaleBannerSlot(
  facts: CorvaleBannerSlotFacts,
  { width, height }: Size,
  insets: EdgeInsets,
) {
  const available = corvaleBannerSlotAvailable(facts);
  const creative = useControllerState(
    sdaState,
    () => (available ? creativeOf(sdaState.getState()) : null),
    sameCreative,
  );
  return useMemo(() => {
    const size = creative && corvaleBannerSize(creative, { width, height });
    if (!creative || !size) return { available, banner: null, contentInsets: insets };
    return {
      available,
      banner: { ...size, key: creative.key },
      contentInsets: { ...insets, top: insets.top + size.height },
    };
  }, [available, creative, width, height, insets]);
}
