import type { Domain } from '../part';
import { ads } from './ads';
import { challenges } from './challenges';
import { channels } from './channels';
import { chat } from './chat';
import { chatRestrictions } from './chat-restrictions';
import { chatRoom } from './chat-room';
import { cheering } from './cheering';
import { commerce } from './commerce';
import { emotes } from './emotes';
import { feed } from './feed';
import { follows } from './follows';
import { modLogs } from './mod-logs';
import { moderation } from './moderation';
import { playback } from './playback';
import { portals } from './portals';
import { recommendationFeedback } from './recommendation-feedback';
import { reports } from './reports';
import { safety } from './safety';
import { sharedChat } from './shared-chat';
import { streams } from './streams';
import { users } from './users';
import { viewerCard } from './viewer-card';
import { webView } from './web-view';

/** The only list of the domains, in alphabetical order. */
export const domains: readonly Domain[] = [
  ads,
  challenges,
  channels,
  chat,
  chatRestrictions,
  chatRoom,
  cheering,
  commerce,
  emotes,
  feed,
  follows,
  moderation,
  modLogs,
  playback,
  portals,
  recommendationFeedback,
  reports,
  safety,
  sharedChat,
  streams,
  users,
  viewerCard,
  webView,
];
