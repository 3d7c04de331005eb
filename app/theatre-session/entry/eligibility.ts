import { useEffect, useState } from 'react';
import { useIsPortrait } from '#app/host';
import { useFlags } from '#app/platform';
import {
  CORVALE_SPLIT_VIEW_FLAG,
  type CorvaleGate,
  ENTRY_LANDSCAPE_ONLY,
  ENTRY_PORTRAIT_CAPABLE,
  isCorvaleEligible,
  isStreamMultiformat,
  type SourceGroup,
} from '#app/player';
import { corvalePrefersClassicStageSetting, readNativeSetting } from '#app/settings';
import { isTabletDevice } from '#app/telemetry';
import type { TheatreStage } from '../store';
import { includesDualFormat, isCorvaleOn } from './channel-prefetch';
import { clearTheatreEntryFormat, peekTheatreEntryFormat } from './entry-format';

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

/** Whether the stream has a portrait rendition, according to the previous screen. Valid for one theatre. */
export function useTheatreEntryPortraitRendition(
  channelLogin: string,
  hasPortraitRendition?: boolean,
): boolean {
  const [entry] = useState(() => ({ channelLogin, told: peekTheatreEntryFormat(channelLogin) }));
  useEffect(() => {
    if (entry.told !== undefined) clearTheatreEntryFormat(entry.channelLogin);
  }, [entry]);
  return entry.told ?? hasPortraitRendition ?? false;
}

export interface CorvaleEligibility {
  gate: CorvaleGate;
  /** Whether the stream has a portrait rendition for this viewer. */
  multiformat: boolean;
  corvaleEligible: boolean;
  splitViewEnabled: boolean;
  initialSourceGroup: SourceGroup;
  /** Whether to ask the service for the stream's two formats. */
  includeDualFormat: boolean;
  entryStage: TheatreStage;
}

/**
 * The theatre's initial stage and rendition. Decided once, so that rotating, signing in or a flag change
 * doesn't switch them during playback.
 */
export function useCorvaleEligibility(
  channelLogin: string,
  hasPortraitRendition: boolean | undefined,
  isLoggedIn: boolean,
  prefersClassicStage?: boolean,
): CorvaleEligibility {
  const flags = useFlags();
  const openedInPortrait = useIsPortrait();
  const servesPortraitAtEntry = useTheatreEntryPortraitRendition(channelLogin, hasPortraitRendition);
  const [eligibility] = useState((): CorvaleEligibility => {
    const prefersClassic = prefersClassicStage ?? readNativeSetting(corvalePrefersClassicStageSetting);
    const isPhone = !isTabletDevice();
    const splitViewEnabled = flags?.getBoolean(CORVALE_SPLIT_VIEW_FLAG, false) ?? false;
    const flagEnabled = isCorvaleOn(flags, servesPortraitAtEntry);
    const gate: CorvaleGate = {
      flagEnabled,
      splitViewFlagEnabled: splitViewEnabled,
      isPhone,
      isLoggedIn,
      sourceGroups: servesPortraitAtEntry ? ENTRY_PORTRAIT_CAPABLE : ENTRY_LANDSCAPE_ONLY,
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
      includeDualFormat: includesDualFormat(flags, servesPortraitAtEntry),
      entryStage,
    };
  });
  return eligibility;
}
