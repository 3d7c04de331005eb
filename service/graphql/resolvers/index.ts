import type { Resolvers } from '../fields';
import { channels } from './channels';
import { chat } from './chat';
import { chatRestrictions } from './chat-restrictions';
import { chatRoom } from './chat-room';
import { cheering } from './cheering';
import { commerce } from './commerce';
import { emotes } from './emotes';
import { feed } from './feed';
import { follows } from './follows';
import { moderation } from './moderation';
import { playback } from './playback';
import { streams } from './streams';
import { users } from './users';
import { viewerCard } from './viewer-card';

/** One file a domain. Only what a plain value of the fixture can't say needs a resolver. */
const domains: Resolvers[] = [
  users,
  follows,
  channels,
  streams,
  playback,
  feed,
  chat,
  chatRoom,
  chatRestrictions,
  moderation,
  commerce,
  cheering,
  emotes,
  viewerCard,
];

export const resolvers: Resolvers = {};
for (const domain of domains) {
  for (const [type, fields] of Object.entries(domain)) {
    resolvers[type] = { ...resolvers[type], ...fields };
  }
}
