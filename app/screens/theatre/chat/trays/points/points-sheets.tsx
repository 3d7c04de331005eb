import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { CHAT_CHEERMOTES_QUERY } from '#app/commerce/cheermotes';
import {
  getPointsSettings,
  getViewerPoints,
  selectUserRedemptionCountsFromArray,
  useChannelPoints,
  usePointsDisplay,
} from '#app/community/channel-points';
import { EmoteUnlockSheet, useEmoteUnlock } from '#app/community/channel-points/emote-unlock';
import { CommunityGoalSheet } from '#app/community/channel-points/goals';
import { MilestonesMenus } from '#app/community/channel-points/milestones';
import {
  PointsIneligibleSheet,
  PointsRedeemConfirm,
  useRewardSheet,
} from '#app/community/channel-points/redemption';
import { useChannel, useChatHandle, useHasComposer } from '#app/theatre-session';
import { useRewardLists } from '../../input-data';
import { EarnRatesSheet } from './earn-rates-footer';
import { ChannelPointsOptionsSheet } from './options-sheet';
import { useRewardEligibility } from './use-rewards';
import { useOpenRewardInput } from './use-tile-press';

/** The sheets that the points tray opens. `ChatSheets` mounts them, because a rotation replaces the tray. */
export function PointsSheets() {
  const { login } = useChannel();
  const chat = useChatHandle();
  const hasComposer = useHasComposer();
  const { data } = useChannelPoints(login);
  const { balance, pointsName, pointsImageURL } = usePointsDisplay(login);
  const cheering = useQuery(CHAT_CHEERMOTES_QUERY, { variables: { channelLogin: login } });
  const zibsBalance = cheering.data?.currentUser?.zibsBalance ?? null;
  const { rewardOptions, powerUpOptions, communityGoals } = useRewardLists(getPointsSettings(data));
  const rewards = useMemo(() => [...rewardOptions, ...powerUpOptions], [rewardOptions, powerUpOptions]);
  const redemptionCounts = selectUserRedemptionCountsFromArray(
    getViewerPoints(data)?.userRedemptions ?? null,
  );

  const emoteUnlock = useEmoteUnlock(rewards);
  const sheet = useRewardSheet({ rewards, onOpenInput: useOpenRewardInput() });
  const eligibility = useRewardEligibility();
  const points = { balance, pointsName, pointsImageURL };
  const balances = { pointsBalance: balance, zibsBalance, pointsName, pointsImageURL };
  const openEmotePicker = () => chat.openTray('emote');
  const shareEmote = hasComposer ? (token: string) => chat.insertText(`${token} `) : undefined;
  return (
    <>
      {sheet?.reason && (
        <PointsIneligibleSheet
          {...sheet}
          {...balances}
          reason={sheet.reason}
          onOpenEmotePicker={openEmotePicker}
        />
      )}
      {sheet && !sheet.reason && (
        <PointsRedeemConfirm
          {...sheet}
          {...balances}
          userRedemptionsCount={redemptionCounts.get(sheet.reward.id) ?? 0}
          eligibility={eligibility}
          onOpenEmotePicker={() => {
            sheet.onClose();
            openEmotePicker();
          }}
          onShare={
            shareEmote &&
            ((token) => {
              sheet.onClose();
              shareEmote(token);
            })
          }
        />
      )}
      <EmoteUnlockSheet
        unlock={emoteUnlock}
        points={points}
        onShare={shareEmote}
        onOpenEmotePicker={openEmotePicker}
      />
      {communityGoals.length > 0 && <CommunityGoalSheet goals={communityGoals} points={points} />}
      <MilestonesMenus />
      <EarnRatesSheet />
      <ChannelPointsOptionsSheet />
    </>
  );
}
