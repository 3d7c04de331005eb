/*
 * Decides how strongly the Nimbo sheet points to the web checkout, in two steps. The hook picks an
 * experiment bucket once the store's country is known and the caller is ready;
 * `resolveNimboExternalCheckoutPresentation` then turns the bucket into what can be shown with the
 * link and the web price at hand. Whatever is missing or fails on the way leads to "control" or,
 * for a web price that can't be shown, to "primary_cta".
 */
import { useEffect } from 'react';
import { useKeyedState, usePlatformOrNull } from '#app/platform';
import { type BillingPlatform, isNativeiOS, isUSStorefront, useStoreCountry } from '../../core';
import type { NimboPrice } from '../offers';

const NIMBO_EXTERNAL_CHECKOUT_ROLLOUT_FLAG = 'pemmaro_ios_nimbo_external_checkout_prominence_enabled';
const NIMBO_EXTERNAL_CHECKOUT_PROMINENCE_FLAG = 'ios_com_nimbo_external_checkout_prominence';
const NIMBO_EXTERNAL_CHECKOUT_FREE_TRIAL_FLAG = 'ios_com_nimbo_external_checkout_free_trial_enabled';

const BUCKETS = ['control', 'increase_prominence', 'primary_cta', 'web_price'] as const;
export type ExternalCheckoutBucket = (typeof BUCKETS)[number];

export interface ExternalCheckoutPresentation {
  variant: ExternalCheckoutBucket;
  /** The website's price; set only for the variant "web_price". */
  webPrice?: NimboPrice;
}

/**
 * Case doesn't matter, so "Web_Price" gives "web_price"; a value outside `BUCKETS` gives
 * "control".
 */
const nimboExternalCheckoutBucketFromFlag = (value: string): ExternalCheckoutBucket =>
  BUCKETS.find((bucket) => bucket === value.toLowerCase()) ?? 'control';

/** Takes getters because reading a flag counts as an exposure to its experiment. */
function resolveNimboExternalCheckoutBucket(inputs: {
  storefrontIsUS: boolean;
  hasFreeTrial: boolean;
  getRolloutEnabled(): boolean;
  getFreeTrialEnabled(): boolean;
  getProminenceBucket(): string;
}): ExternalCheckoutBucket {
  try {
    // The order decides which flags are read. Outside the US none is; without a free trial the
    // trial flag is skipped; and the prominence flag is read only once all the other conditions
    // hold.
    const takesPart =
      inputs.storefrontIsUS &&
      inputs.getRolloutEnabled() &&
      (!inputs.hasFreeTrial || inputs.getFreeTrialEnabled());
    return takesPart ? nimboExternalCheckoutBucketFromFlag(inputs.getProminenceBucket()) : 'control';
  } catch {
    // A getter that throws must not block the purchase sheet, so the viewer simply gets "control".
    return 'control';
  }
}

export function resolveNimboExternalCheckoutPresentation(inputs: {
  bucket: ExternalCheckoutBucket;
  showLinkout: boolean;
  hasFreeTrial: boolean;
  webPrice: NimboPrice | undefined;
}): ExternalCheckoutPresentation {
  const { bucket, showLinkout, hasFreeTrial, webPrice } = inputs;
  if (!showLinkout) return { variant: 'control' };
  if (bucket !== 'web_price') return { variant: bucket };
  // The web price is shown only if it is known and no free trial is on offer. Otherwise
  // "web_price" falls back to "primary_cta": with a trial, even a known price is left out of the
  // result.
  return webPrice && !hasFreeTrial ? { variant: bucket, webPrice } : { variant: 'primary_cta' };
}

/** How prominent the web checkout is, decided once per opening. The experiment runs only on iOS. */
export function useNimboExternalCheckoutProminence(inputs: {
  platform: BillingPlatform;
  enabled: boolean;
  decisionReady: boolean;
  hasFreeTrial: boolean;
}): { bucket: ExternalCheckoutBucket; pending: boolean } {
  const { platform, enabled, decisionReady, hasFreeTrial } = inputs;
  const { flags, session } = usePlatformOrNull() ?? {};
  const isOpen = enabled && isNativeiOS() && platform === 'IOS' && session?.isLoggedIn === true;
  const storeCountry = useStoreCountry({ enabled: isOpen });
  const [decision, setDecision] = useKeyedState<{
    bucket: ExternalCheckoutBucket;
    hasFreeTrial: boolean;
  } | null>(isOpen, null);
  useEffect(() => {
    // While the experiment is closed, `useStoreCountry` is disabled and gives undefined, so no
    // flag is read. A null country, from a store that failed, does pass and ends as "control"
    // because it isn't a US storefront.
    if (!decisionReady || !flags || storeCountry === undefined || decision) return;
    const bucket = resolveNimboExternalCheckoutBucket({
      storefrontIsUS: storeCountry !== null && isUSStorefront(storeCountry),
      hasFreeTrial,
      getRolloutEnabled: () => flags.getBoolean(NIMBO_EXTERNAL_CHECKOUT_ROLLOUT_FLAG, false),
      getFreeTrialEnabled: () => flags.getBoolean(NIMBO_EXTERNAL_CHECKOUT_FREE_TRIAL_FLAG, false),
      getProminenceBucket: () => flags.getString(NIMBO_EXTERNAL_CHECKOUT_PROMINENCE_FLAG, 'control'),
    });
    // `hasFreeTrial` is kept with the bucket because the decision depended on it.
    setDecision({ bucket, hasFreeTrial });
  }, [decisionReady, flags, storeCountry, decision, hasFreeTrial, setDecision]);

  // Not pending, so that a caller outside the experiment doesn't wait for a decision that won't
  // come.
  if (!isOpen || !decisionReady) return { bucket: 'control', pending: false };
  // The decision isn't taken again if the trial changes. Decided as "primary_cta" with
  // `hasFreeTrial` false, it reads as "control" once that turns true, and `pending` stays false.
  return {
    bucket: decision?.hasFreeTrial === hasFreeTrial ? decision.bucket : 'control',
    pending: !decision,
  };
}
