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
import { type Channel, useAfterChat, useChannel } from '#app/theatre-session';
import { pointsTexts } from './points-texts';

const CUSTOM_POWER_UPS_FLAG = 'pemmaro-custom-power-ups';

/** What a channel's points and Zibs buy. Only a change of the settings rebuilds the lists, not a new balance. */
export function useRewardLists(settings: ReturnType<typeof getPointsSettings>) {
  const intl = useIntl();
  const hasPowerUps = useMaybeFlagBoolean(CUSTOM_POWER_UPS_FLAG, false);
  return useMemo(() => {
    const { names } = pointsTexts(intl);
    return {
      rewardOptions: buildRewardOptionsFromSettings(settings, names),
      powerUpOptions: buildPowerUpOptionsFromSettings(settings, hasPowerUps),
      rewardsById: buildRewardSnapshotMap(settings, names),
      communityGoals: selectActiveCommunityGoals(settings),
    };
  }, [settings, intl, hasPowerUps]);
}

/** The ways to earn the channel's points. */
export function useEarnRateRows() {
  const intl = useIntl();
  const { data } = useChannelPoints(useChannel().login);
  const earning = getPointsSettings(data)?.earning;
  const limited = getViewerPoints(data)?.limitedEarnings;
  return useMemo(
    () => buildEarnRateRows(earning, pointsTexts(intl).earnLabels, limited),
    [earning, intl, limited],
  );
}

/** The channel's points and the viewer's share of them, which `useChannelPointsSync` keeps current. */
export function usePointsData({ id: channelId, login: channelLogin, viewer }: Channel) {
  const { data, error, refetch } = useChannelPoints(useAfterChat() ? channelLogin : null);
  const retryPoints = useCallback(() => void refetch().catch(noop), [refetch]);

  const settings = getPointsSettings(data);
  const pointsEnabled = settings?.isEnabled ?? false;
  // If the rewards failed to load, the tray would say that the channel has none.
  const hasRewards = Boolean(settings?.customRewards && settings.automaticRewards);
  const load = { settled: Boolean(data || error), failed: Boolean(error) && !hasRewards, pointsEnabled };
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
  const rewards = useRewardLists(settings);
  const { userRedemptions = null } = getViewerPoints(data) ?? {};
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
    userRedemptions,
    availableClaimID,
  };
}
