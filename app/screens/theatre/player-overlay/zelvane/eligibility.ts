/*
 * Decides in stages whether the player shows the display, and whether it starts as a pill. Facts
 * about the stream and the stage gate the availability flag, which in turn gates the experiment
 * flag, and failing any stage gives false. The pill default reads the same experiment without
 * these gates.
 */
import { type PlatformFlags, useLateBoundFlag } from '#app/platform';
import { useIsAdPlaying } from '#app/player';
import { type TheatreLayoutMode, useChannel, useCompactPlayer } from '#app/theatre-session';
import { useLiveTheatre } from '../../state';

export const ZV_LANDSCAPE_AVAILABILITY_FLAG = 'Emberlow-Zelvane-Landscape-Availability-String';
export const ZV_LANDSCAPE_EXPERIMENT_FLAG = 'Emberlow-Zelvane-Landscape';
/**
 * Matches none of the values tested below, so a flag left at its default keeps the display off.
 */
const ZV_LANDSCAPE_DEFAULT = 'control';

const readAvailability = (flags: PlatformFlags) =>
  flags.getString(ZV_LANDSCAPE_AVAILABILITY_FLAG, ZV_LANDSCAPE_DEFAULT);
const readExperiment = (flags: PlatformFlags) =>
  flags.getString(ZV_LANDSCAPE_EXPERIMENT_FLAG, ZV_LANDSCAPE_DEFAULT);

interface PlayerZelvaneFacts {
  isLive: boolean;
  stageMode: TheatreLayoutMode;
  isAdShowing: boolean;
  isPlayerMinimized: boolean;
}

const isBaseEligible = ({ isLive, stageMode, isAdShowing, isPlayerMinimized }: PlayerZelvaneFacts) =>
  isLive &&
  !isAdShowing &&
  !isPlayerMinimized &&
  (stageMode === 'landscape-one-chat' || stageMode === 'landscape-no-chat');

/**
 * 'both' accepts any mode passed in, and relies on the base check to have ruled out all but the
 * two landscape modes.
 */
const isChatModeEligible = (stageMode: TheatreLayoutMode, value: string) =>
  value === 'both' || (value === 'one_chat' && stageMode === 'landscape-one-chat');

/**
 * Accepts one value more than availability does. An availability flag set to 'both_no_chat_pill'
 * would therefore show nothing.
 */
const isZelvaneExperimentEnabledForMode = (stageMode: TheatreLayoutMode, value: string) =>
  value === 'both_no_chat_pill' || isChatModeEligible(stageMode, value);

/** Whether the player shows a Zelvane. Reading the experiment counts as an exposure, so it is read last. */
export function useShouldShowPlayerZelvane(facts: PlayerZelvaneFacts): boolean {
  const isEligible = isBaseEligible(facts);
  const availability = useLateBoundFlag(readAvailability, ZV_LANDSCAPE_DEFAULT, isEligible);
  // With 'one_chat' and a stage without chat this is false, so the result is false even if the
  // experiment says 'both'.
  const isAvailable = isEligible && isChatModeEligible(facts.stageMode, availability);
  const experiment = useLateBoundFlag(readExperiment, ZV_LANDSCAPE_DEFAULT, isAvailable);
  return isAvailable && isZelvaneExperimentEnabledForMode(facts.stageMode, experiment);
}

/** Whether the theatre's player shows a Zelvane now. */
export const useShowsPlayerZelvane = (): boolean =>
  useShouldShowPlayerZelvane({
    isLive: useChannel().isLive,
    stageMode: useLiveTheatre('layout').stageMode,
    isAdShowing: useIsAdPlaying(),
    isPlayerMinimized: useCompactPlayer(),
  });

/** Whether the display starts as a pill. Reads the experiment, so call it only where the display may show. */
export const useIsPillDefault = (stageMode: TheatreLayoutMode): boolean =>
  useLateBoundFlag(readExperiment, ZV_LANDSCAPE_DEFAULT) === 'both_no_chat_pill' &&
  stageMode === 'landscape-no-chat';
