import { type TheatreLayoutMode, useTheatreSelector } from '#app/theatre-session';
import { resolveStageMode } from './chat-modes';
import { useTheatreOrientation, useTheatreViewportPortrait } from './geometry';
import {
  useHoldWhile,
  useLandscapeToPortraitHold,
  usePortraitToLandscapeHandoff,
  useRotationInFlight,
} from './rotation';

/** The phone's orientation. A rotation reaches all consumers in one render, whichever signal comes first. */
export function useTheatreTurn() {
  const signalPortrait = useTheatreOrientation();
  const viewportPortrait = useTheatreViewportPortrait();
  const signals = { isPortrait: signalPortrait, viewportPortrait };
  const isInFlight = useRotationInFlight(signals);
  const isBehindWindow = usePortraitToLandscapeHandoff(signals);
  const isLayoutPortrait = signalPortrait && !isBehindWindow;
  return {
    viewportPortrait,
    /** The orientation for the layout mode, which handles rotation in its own way. */
    isLayoutPortrait,
    isPortrait: useHoldWhile(isLayoutPortrait, isInFlight),
  };
}

/**
 * Whether the channel is live, or the viewer still sees a broadcast that is over. The player lags behind, so it keeps playing
 * after the end is announced. An archive keeps playing anyway. One that is kept for the return from chat alone counts, too:
 * otherwise, a screen reader would say on the way back that the broadcast has ended.
 */
export const useIsOnAir = (isLive: boolean): boolean =>
  // In one selector, so that nothing renders when a live stream starts or stalls.
  useTheatreSelector(
    ({ playbackState, dvrContent, keptDvrContent }) =>
      isLive || playbackState === 'playing' || dvrContent !== null || keptDvrContent !== null,
  );

export function useTheatreStageMode({
  layoutMode,
  isLive,
  ...facts
}: {
  layoutMode: TheatreLayoutMode;
  viewportPortrait: boolean;
  isLive: boolean;
  hasVideoPlayback: boolean;
}): TheatreLayoutMode {
  const held = useLandscapeToPortraitHold(layoutMode, facts.viewportPortrait);
  // Chat over the video stays until the viewer has seen the end.
  return resolveStageMode({ ...facts, isLive: useIsOnAir(isLive), layoutMode: held });
}
