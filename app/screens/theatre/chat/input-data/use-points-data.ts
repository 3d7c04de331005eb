import { useCallback, useMemo } from 'react';
import { useIntl } from 'react-intl';
import {
  buildEarnRateRows,
  buildPowerUpOptionsFromSettings,
  buildRewardOptionsFromSettings,
  buildRewardSnapshotMap,
  getAvailableClaimID,
  getEarnMultiplier,
  getPointsBalance,
  getPointsImageURL,
  getPointsName,
  getPointsSettings,
  getViewerPoints,
  resolveChannelPointsAvailability,
  selectActiveCommunityGoals,
  useChannelPoints,
  useChannelPointsAvailability,
  useClaimableBonus,
} from '#app/community/channel-points';
import { noop, useMaybeFlagBoolean } from '#app/platform';
import type { Channel } from '#app/theatre-session';
import { pointsTexts } from './points-texts';

const CUSTOM_POWER_UPS_FLAG = 'pemmaro-custom-power-ups';

/** The channel's points and the viewer's share of them. `useChannelPointsSync` keeps them current. */
export function usePointsData({ id: channelId, login: channelLogin, viewer }: Channel) {
  // A cached response has missed the push messages since the last visit.
  const { data, error, refetch } = useChannelPoints(channelLogin, { revalidate: true });
  const retryPoints = useCallback(() => void refetch().catch(noop), [refetch]);

  const settings = getPointsSettings(data);
  const pointsEnabled = settings?.isEnabled ?? false;
  const load = { settled: Boolean(data || error), failed: Boolean(error) && !settings, pointsEnabled };
  useChannelPointsAvailability({ ...load, channelID: channelId });
  const availableClaimID = getAvailableClaimID(data);
  const bonus = useClaimableBonus({
    channelLogin,
    hasChannel: channelLogin !== '',
    currentUserID: viewer.id,
    channelId,
    availableClaimID,
  });

  const intl = useIntl();
  const texts = useMemo(() => pointsTexts(intl), [intl]);
  const hasPowerUps = useMaybeFlagBoolean(CUSTOM_POWER_UPS_FLAG, false);
  // Derived from the settings alone, so that a new balance rebuilds no list.
  const rewards = useMemo(
    () => ({
      rewardOptions: buildRewardOptionsFromSettings(settings, texts.names),
      powerUpOptions: buildPowerUpOptionsFromSettings(settings, hasPowerUps),
      rewardsById: buildRewardSnapshotMap(settings, texts.names),
      communityGoals: selectActiveCommunityGoals(settings),
    }),
    [settings, texts, hasPowerUps],
  );
  const { limitedEarnings, userRedemptions = null } = getViewerPoints(data) ?? {};
  const earning = settings?.earning;
  const pointsEarnRows = useMemo(
    () => buildEarnRateRows(earning, texts.earnLabels, limitedEarnings),
    [earning, texts, limitedEarnings],
  );
  return {
    ...rewards,
    ...bonus,
    pointsEnabled,
    pointsStatus: resolveChannelPointsAvailability(load).status,
    retryPoints,
    pointsName: getPointsName(data, texts.defaultPointsName),
    pointsIconImageURL: getPointsImageURL(data),
    pointsBalance: getPointsBalance(data),
    pointsEarnMultiplier: getEarnMultiplier(data),
    pointsEarnRows,
    userRedemptions,
    availableClaimID,
  };
}
