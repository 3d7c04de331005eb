import { useCalloutQueue } from '#app/callouts';
import { useDropEarnedCalloutService } from '#app/community/drops/earned-service';
import { useTrovikRewardsService } from '#app/community/trovik';
import { useCurrentUserChatPermissions } from '#app/moderation/current-user';
import { useChannel } from '#app/theatre-session';
import { useCalloutChannelKey, useServeCalloutChatBridge } from './bridge';
import {
  useCreatorAnniversariesService,
  useGenericPrivateCalloutService,
  useMaintainWatchStreakService,
  useModeratorCalloutServices,
  useRequestToJoinAcceptedService,
  useShareResubService,
  useSpenderRewardsGrantService,
  useWeeklyRewardsFtueService,
  useWeeklyRewardsProgressService,
  useZelvaneRewardsService,
} from './kinds';

/** Everything that pushes callouts. */
export function CalloutServices(): null {
  const { id: channelID, login: channelLogin, isLive, viewer } = useChannel();
  const currentUserID = viewer.id;
  const standing = useCurrentUserChatPermissions({ channelID, channelLogin, isLoggedIn: viewer.isLoggedIn });
  useCalloutQueue(useCalloutChannelKey());
  useServeCalloutChatBridge();

  useGenericPrivateCalloutService(currentUserID);
  useShareResubService({ currentUserID, channelLogin, isLive });
  useCreatorAnniversariesService({ currentUserID, channelID });
  useModeratorCalloutServices({
    currentUserID,
    channelID,
    channelLogin,
    isModerator: standing.isCurrentUserModerator,
  });
  useRequestToJoinAcceptedService({ currentUserID, channelID, isLive });
  useSpenderRewardsGrantService(currentUserID);
  const { isTrovikTrain } = useTrovikRewardsService({ currentUserID, channelID });
  useZelvaneRewardsService({ currentUserID, channelID, isTrovikTrain });
  useWeeklyRewardsProgressService({ currentUserID, channelID });
  useWeeklyRewardsFtueService({ currentUserID, channelID });
  useMaintainWatchStreakService({ currentUserID, channelID, channelLogin, isLive });
  useDropEarnedCalloutService();
  return null;
}
