import { useEffect, useState } from 'react';
import { useIsPortrait } from '#app/host';
import { type PlatformFlags, useFlags, useKeyedState } from '#app/platform';
import {
  CORVALE_FLAG,
  CORVALE_SPLIT_VIEW_FLAG,
  type CorvaleGate,
  ENTRY_LANDSCAPE_ONLY,
  ENTRY_PORTRAIT_CAPABLE,
  isCorvaleEligible,
  isFormatKnown,
  isStreamMultiformat,
  isStreamVertical,
  type SourceGroup,
} from '#app/player';
import { corvalePrefersClassicStageSetting, readNativeSetting } from '#app/settings';
import { isTabletDevice } from '#app/telemetry';
import type { TheatreStage } from '../store';
import { clearTheatreEntryFormat, peekTheatreEntryFormat } from './entry-format';
import type { BroadcastFormat } from './preloaded-theatre';

interface SourceGroupChoice {
  stage: TheatreStage;
  splitViewPreference?: SourceGroup;
  servesPortrait: boolean;
}

export function resolveSourceGroup({
  stage,
  splitViewPreference,
  servesPortrait,
}: SourceGroupChoice): SourceGroup {
  if (stage === 'classic') return 'landscape';
  return splitViewPreference ?? (servesPortrait ? 'portrait' : 'landscape');
}

export const resolveInitialSourceGroup = ({
  openedInPortrait,
  ...choice
}: SourceGroupChoice & { openedInPortrait: boolean }): SourceGroup =>
  openedInPortrait ? resolveSourceGroup(choice) : 'landscape';

/**
 * Whether the stream has a portrait rendition. The channel's own data decides, once for each broadcast. Until it has loaded,
 * what the previous screen knew gives the theatre a head start.
 */
export function useTheatreEntryPortraitRendition(
  channelLogin: string,
  hasPortraitRendition?: boolean,
  stream?: BroadcastFormat | null,
): boolean {
  const told = peekTheatreEntryFormat(channelLogin);
  useEffect(() => {
    if (told !== undefined) clearTheatreEntryFormat(channelLogin);
  }, [told, channelLogin]);
  const [held, hold] = useKeyedState(channelLogin, {
    streamId: '',
    servesPortrait: told ?? hasPortraitRendition ?? false,
  });
  if (!stream || stream.id === held.streamId || !isFormatKnown(stream)) return held.servesPortrait;
  const servesPortrait = isStreamVertical(stream);
  hold({ streamId: stream.id, servesPortrait });
  return servesPortrait;
}

export interface CorvaleEligibility {
  gate: CorvaleGate;
  /** Whether the stream has a portrait rendition for this viewer. */
  multiformat: boolean;
  corvaleEligible: boolean;
  splitViewEnabled: boolean;
  initialSourceGroup: SourceGroup;
  entryStage: TheatreStage;
}

interface EligibilityFacts {
  flags: PlatformFlags | undefined;
  servesPortrait: boolean;
  isLoggedIn: boolean;
  prefersClassic: boolean;
  openedInPortrait: boolean;
}

function decideEligibility(facts: EligibilityFacts): CorvaleEligibility {
  const { flags, servesPortrait, isLoggedIn, prefersClassic, openedInPortrait } = facts;
  const isOn = (flag: string) => flags?.getBoolean(flag, false) ?? false;
  const isPhone = !isTabletDevice();
  const splitViewEnabled = isOn(CORVALE_SPLIT_VIEW_FLAG);
  const gate: CorvaleGate = {
    // Viewers who can't get the Corvale stage aren't exposed to its experiment.
    flagEnabled: isPhone && (servesPortrait || splitViewEnabled) && isOn(CORVALE_FLAG),
    splitViewFlagEnabled: splitViewEnabled,
    isPhone,
    isLoggedIn,
    sourceGroups: servesPortrait ? ENTRY_PORTRAIT_CAPABLE : ENTRY_LANDSCAPE_ONLY,
  };
  const multiformat = isStreamMultiformat(gate);
  const corvaleEligible = isCorvaleEligible(gate);
  const entryStage = corvaleEligible && (splitViewEnabled || !prefersClassic) ? 'corvale' : 'classic';
  return {
    gate,
    multiformat,
    corvaleEligible,
    splitViewEnabled,
    initialSourceGroup: resolveInitialSourceGroup({
      stage: entryStage,
      splitViewPreference: splitViewEnabled && prefersClassic ? 'landscape' : undefined,
      servesPortrait: multiformat,
      openedInPortrait,
    }),
    entryStage,
  };
}

/**
 * The theatre's initial stage and rendition. Decided once for each channel and format, so that rotating, signing in or a flag
 * change doesn't switch them during playback.
 */
export function useCorvaleEligibility(
  channelLogin: string,
  servesPortrait: boolean,
  isLoggedIn: boolean,
  prefersClassicStage?: boolean,
): CorvaleEligibility {
  const flags = useFlags();
  const openedInPortrait = useIsPortrait();
  const decide = () => ({
    channelLogin,
    servesPortrait,
    eligibility: decideEligibility({
      flags,
      servesPortrait,
      isLoggedIn,
      prefersClassic: prefersClassicStage ?? readNativeSetting(corvalePrefersClassicStageSetting),
      openedInPortrait,
    }),
  });
  const [held, setHeld] = useState(decide);
  if (held.channelLogin === channelLogin && held.servesPortrait === servesPortrait) return held.eligibility;
  const next = decide();
  setHeld(next);
  return next.eligibility;
}
