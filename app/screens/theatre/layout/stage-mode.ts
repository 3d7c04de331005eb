import type { TheatreLayoutMode } from '#app/theatre-session';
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

export function useTheatreStageMode({
  layoutMode,
  ...facts
}: {
  layoutMode: TheatreLayoutMode;
  viewportPortrait: boolean;
  isLive: boolean;
  hasVideoPlayback: boolean;
}): TheatreLayoutMode {
  const held = useLandscapeToPortraitHold(layoutMode, facts.viewportPortrait);
  return resolveStageMode({ ...facts, layoutMode: held });
}
