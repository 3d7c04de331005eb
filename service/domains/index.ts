import type { Domain } from '../part';
import { ads } from './ads';
import { challenges } from './challenges';
import { channelPoints } from './channel-points';
import { channels } from './channels';
import { chat } from './chat';
import { chatRestrictions } from './chat-restrictions';
import { chatRoom } from './chat-room';
import { cheering } from './cheering';
import { commerce } from './commerce';
import { contentLabels } from './content-labels';
import { costreams } from './costreams';
import { emotes } from './emotes';
import { feed } from './feed';
import { follows } from './follows';
import { modLogs } from './mod-logs';
import { messageEffects } from './message-effects';
import { moderation } from './moderation';
import { playback } from './playback';
import { portals } from './portals';
import { recommendationFeedback } from './recommendation-feedback';
import { reports } from './reports';
import { safety } from './safety';
import { sharedChat } from './shared-chat';
import { sideNav } from './side-nav';
import { stories } from './stories';
import { streams } from './streams';
import { subfeeds } from './subfeeds';
import { users } from './users';
import { viewerCard } from './viewer-card';
import { viewingHistory } from './viewing-history';
import { webView } from './web-view';

/** The only list of the domains, in alphabetical order. */
export const domains: readonly Domain[] = [
  ads,
  challenges,
  channelPoints,
  channels,
  chat,
  chatRestrictions,
  chatRoom,
  cheering,
  commerce,
  contentLabels,
  costreams,
  emotes,
  feed,
  follows,
  messageEffects,
  moderation,
  modLogs,
  playback,
  portals,
  recommendationFeedback,
  reports,
  safety,
  sharedChat,
  sideNav,
  stories,
  streams,
  subfeeds,
  users,
  viewerCard,
  viewingHistory,
  webView,
];
