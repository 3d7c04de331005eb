import { mayModerate } from '../../chat/rules';
import type { Domain } from '../../part';
import { perWorld, requireUser, type SaidMessage } from '../../world';
import { toMessage } from '../chat-room';

const BEFORE_THE_BAN = [
  'evening all',
  'I finished this one last week',
  'oh you will love the last parcel Grinny',
  'no hints from me',
  'ok one hint',
  'the dog was the postmaster all along',
];

/** Messages older than a room's history, by channel id, the oldest first. */
const archiveOf = perWorld(() => new Map<string, SaidMessage[]>());

export const modLogs: Domain = {
  title: 'Mod logs',
  seed(world) {
    const { id: userId, login, displayName } = requireUser(world, 'me');
    const sentAt = new Date(world.now() - 31 * 3_600_000).toISOString();
    const messages = BEFORE_THE_BAN.map((text, index) => {
      const id = `archived-${index}`;
      return { id, threadId: id, sentAt, userId, login, displayName, text };
    });
    archiveOf(world).set(requireUser(world, 'captain_mundane').id, messages);
  },
  resolvers: {
    Query: { viewerCardModLogs: (_root, ids) => ids },
    ViewerCardModLogs: {
      messages({ channelID, targetID }, { first = 50 }, { world, viewer }) {
        const channel = world.users.get(channelID);
        if (!viewer || !channel || !(viewer.id === targetID || mayModerate(world, viewer, channel))) {
          return { __typename: 'ViewerCardModLogsMessagesError', code: 'UNAUTHORIZED' };
        }
        const edges = [...(archiveOf(world).get(channelID) ?? []), ...world.roomOf(channelID).messages]
          .filter(({ userId }) => userId === targetID)
          .reverse()
          .slice(0, first)
          .map((said) => ({
            node: { __typename: 'ViewerCardModLogsChatMessage', ...toMessage(said, channel, world) },
          }));
        return { __typename: 'ViewerCardModLogsMessagesConnection', edges };
      },
    },
  },
};
