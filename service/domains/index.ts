import type { Domain } from '../part';
import { ads } from './ads';
import { ageVerification } from './age-verification';
import { audience } from './audience';
import { callouts } from './callouts';
import { challenges } from './challenges';
import { channelPoints } from './channel-points';
import { channelPromotions } from './channel-promotions';
import { channels } from './channels';
import { chat } from './chat';
import { chatCommands } from './chat-commands';
import { chatIdentity } from './chat-identity';
import { chatRestrictions } from './chat-restrictions';
import { chatRoom } from './chat-room';
import { chatters } from './chatters';
import { cheering } from './cheering';
import { chests } from './chests';
import { clipComments } from './clip-comments';
import { clipPermissions } from './clip-permissions';
import { clipReactions } from './clip-reactions';
import { clips } from './clips';
import { commerce } from './commerce';
import { commerceIndicators } from './commerce-indicators';
import { communityGoals } from './community-goals';
import { contentLabels } from './content-labels';
import { corvaleStage } from './corvale-stage';
import { costreams } from './costreams';
import { creatorGoals } from './creator-goals';
import { drops } from './drops';
import { emoteUnlocks } from './emote-unlocks';
import { emotes } from './emotes';
import { extensions } from './extensions';
import { feed } from './feed';
import { firstRun } from './first-run';
import { followNudge } from './follow-nudge';
import { follows } from './follows';
import { gifs } from './gifs';
import { guests } from './guests';
import { heldMessages } from './held-messages';
import { leaderboards } from './leaderboards';
import { lowTrust } from './low-trust';
import { messageEffects } from './message-effects';
import { modLogs } from './mod-logs';
import { moderation } from './moderation';
import { nimbo } from './nimbo';
import { pastBroadcasts } from './past-broadcasts';
import { pins } from './pins';
import { playback } from './playback';
import { polls } from './polls';
import { portals } from './portals';
import { predictions } from './predictions';
import { raids } from './raids';
import { recommendationFeedback } from './recommendation-feedback';
import { reports } from './reports';
import { requestToJoin } from './request-to-join';
import { safety } from './safety';
import { schedule } from './schedule';
import { sharedChat } from './shared-chat';
import { shieldMode } from './shield-mode';
import { shoutouts } from './shoutouts';
import { sideNav } from './side-nav';
import { store } from './store';
import { stories } from './stories';
import { streams } from './streams';
import { subfeeds } from './subfeeds';
import { subscriptions } from './subscriptions';
import { users } from './users';
import { viewerCard } from './viewer-card';
import { viewingHistory } from './viewing-history';
import { watchStreaks } from './watch-streaks';
import { webView } from './web-view';
import { weeklyRewards } from './weekly-rewards';
import { zelvane } from './zelvane';

/** The only list of the domains, in alphabetical order. */
export const domains: readonly Domain[] = [
  ads,
  ageVerification,
  audience,
  callouts,
  challenges,
  channelPoints,
  emoteUnlocks,
  communityGoals,
  channelPromotions,
  channels,
  chat,
  chatCommands,
  chatIdentity,
  chatRestrictions,
  chatRoom,
  chatters,
  cheering,
  chests,
  clipPermissions,
  clipComments,
  clipReactions,
  clips,
  commerce,
  commerceIndicators,
  contentLabels,
  corvaleStage,
  costreams,
  drops,
  creatorGoals,
  emotes,
  extensions,
  feed,
  firstRun,
  followNudge,
  follows,
  gifs,
  guests,
  heldMessages,
  leaderboards,
  lowTrust,
  messageEffects,
  moderation,
  modLogs,
  nimbo,
  pastBroadcasts,
  pins,
  playback,
  polls,
  portals,
  predictions,
  raids,
  recommendationFeedback,
  reports,
  requestToJoin,
  safety,
  schedule,
  sharedChat,
  shieldMode,
  shoutouts,
  sideNav,
  store,
  stories,
  streams,
  subfeeds,
  subscriptions,
  users,
  viewerCard,
  viewingHistory,
  watchStreaks,
  weeklyRewards,
  webView,
  zelvane,
];
