import { ANONYMOUS_GIFTER_ID } from '#app/chat/events';
import { userLeaderboard, userLeaderboardEntry } from '#app/pubsub/topics';
import type { ServiceContext } from '../../part';
import type { WorldUser } from '../../world';
import { badgeCampaignsOf } from '../drops';
import { boardId, boardsOf, rankingOf, type Scores, TOP_SIZE } from './state';

/** Pushes the new top, which names only `user`, and their own place to everybody who has one. */
function addScore({ publish }: ServiceContext, id: string, scores: Scores, user: WorldUser, amount: number) {
  scores.set(user.id, (scores.get(user.id) ?? 0) + amount);
  const entries = rankingOf(scores).map(({ userId, rank, score }) => ({ entry_key: userId, rank, score }));
  const update = {
    top: entries.slice(0, TOP_SIZE),
    event: { entry_key: user.id, metadata: { login: user.login, display_name: user.displayName } },
  };
  publish(userLeaderboard(id), update);
  for (const entry of entries) {
    publish(userLeaderboardEntry(entry.entry_key, id), { ...update, entry_context: { entry } });
  }
}

/** Anonymous gifts count for the Velpar goal, but rank nobody. */
export function rankGifts(service: ServiceContext, gifter: WorldUser, channel: WorldUser, count: number) {
  const boards = boardsOf(service.world).get(channel.id);
  if (boards?.velparPoints !== undefined) boards.velparPoints += count;
  if (gifter.id === ANONYMOUS_GIFTER_ID) return;
  if (boards) addScore(service, boardId(channel, 'gifts'), boards.gifts, gifter, count);
  const campaign = badgeCampaignsOf(service.world).get(channel.id);
  if (campaign) addScore(service, boardId(channel, 'supporters'), campaign.gifts, gifter, count);
}

export function rankCheer(service: ServiceContext, user: WorldUser, channel: WorldUser, zibs: number) {
  const boards = boardsOf(service.world).get(channel.id);
  if (boards) addScore(service, boardId(channel, 'zibs'), boards.zibs, user, zibs);
}
