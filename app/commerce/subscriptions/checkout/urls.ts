import { useCallback, useState } from 'react';
import { useIntl } from 'react-intl';
import { usePlatformOrNull } from '#app/platform';
import { buildAuthHandoffUrl } from '#app/session';
import { resolveHandoffUrl, useRelayCode } from '../../core';
import type { SupportMode } from '../offers';

export const UPGRADE_DIRECT_CHECKOUT_KILLSWITCH_FLAG = 'pemmaro_sub_tier_upgrade_direct_checkout_killswitch';

const subsPath = (channelLogin: string) => `/subs/${encodeURIComponent(channelLogin)}`;
const productPath = (productName: string) => `/products/${encodeURIComponent(productName)}`;

/**
 * A page on the website, without the hand-off: for a device that has no store. The channel's page sells gifts and tier 1;
 * `higherTier` names the product of another tier, which has a page of its own.
 */
export const directCheckoutUrl = (
  channelLogin: string,
  commerceSessionId: string,
  choice: Record<string, unknown>,
  higherTier?: string,
) =>
  buildAuthHandoffUrl(higherTier ? productPath(higherTier) : subsPath(channelLogin), null, {
    queryParameters: { mobile_commerce_session_id: commerceSessionId, ...choice },
  });

/** Resolves the web checkout of a subscription or a gift bundle. `prefetchRelayCode` is `useRelayCode`'s argument. */
export function useMobileBrowserUpgradeUrl(
  prefetchRelayCode: boolean,
  commerceSessionId: string,
  { isWebSubUpgrade = false, channelLogin }: { isWebSubUpgrade?: boolean; channelLogin?: string } = {},
) {
  const { resolveRelayCode, refreshRelayCode } = useRelayCode(prefetchRelayCode);
  const flags = usePlatformOrNull()?.flags;
  const [isDirectCheckoutOff] = useState(() =>
    flags?.getBoolean(UPGRADE_DIRECT_CHECKOUT_KILLSWITCH_FLAG, false),
  );
  const resolve = useCallback(
    (path: string, choice?: Record<string, unknown>) =>
      resolveHandoffUrl(resolveRelayCode, path, {
        mobile_commerce_session_id: commerceSessionId,
        ...choice,
        platform_origin: 'android',
      }),
    [resolveRelayCode, commerceSessionId],
  );
  const upgradeLogin = isWebSubUpgrade && isDirectCheckoutOff && channelLogin;
  return {
    resolveUrl: useCallback(
      (productName: string, months: number) =>
        upgradeLogin ? resolve(subsPath(upgradeLogin)) : resolve(productPath(productName), { months }),
      [resolve, upgradeLogin],
    ),
    resolveGiftUrl: useCallback(
      (productName: string, giftCount: number, isAnonymous: boolean) =>
        resolve(productPath(productName), { gift_count: giftCount, is_anonymous: isAnonymous || undefined }),
      [resolve],
    ),
    refreshRelayCode,
  };
}

/** The channel's page on the website for the iOS app, with the relay code held now. Refresh the code after opening it. */
export function useMobileBrowserSubsUrl(
  prefetchRelayCode: boolean,
  channelLogin: string,
  commerceSessionId: string,
  mode: SupportMode,
) {
  const { relayCode, refreshRelayCode } = useRelayCode(prefetchRelayCode);
  const queryParameters = {
    lang: useIntl().locale || 'en',
    mobile_commerce_session_id: commerceSessionId,
    platform_origin: 'ios',
    gift: mode === 'gift' || undefined,
  };
  return {
    url: buildAuthHandoffUrl(subsPath(channelLogin), relayCode, { queryParameters }),
    refreshRelayCode,
  };
}
