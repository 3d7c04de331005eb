import type { FollowedChannel, FollowedVideoEdge } from './query';

/** Converts a date to a time. One that is missing or doesn't parse comes before all others. */
function timeOf(date: string | null | undefined): number {
  const time = Date.parse(date ?? '');
  return Number.isNaN(time) ? -1 : time;
}

/** Counts, by channel id, the videos published since the viewer last watched any of that channel's. */
export function computeNewVideoCounts(
  edges: readonly FollowedVideoEdge[] | null | undefined,
): Map<string, number> {
  const videos = (edges ?? []).flatMap((edge) =>
    edge?.node?.owner?.id ? { ...edge.node, ownerId: edge.node.owner.id } : [],
  );
  const lastWatches = new Map<string, number>();
  for (const { ownerId, self } of videos) {
    lastWatches.set(
      ownerId,
      Math.max(lastWatches.get(ownerId) ?? -1, timeOf(self?.viewingHistory?.updatedAt)),
    );
  }
  const counts = new Map<string, number>();
  for (const { ownerId, publishedAt } of videos) {
    if (timeOf(publishedAt) > (lastWatches.get(ownerId) ?? -1))
      counts.set(ownerId, (counts.get(ownerId) ?? 0) + 1);
  }
  return counts;
}

/** Sorts channels by most new videos, then by the latest broadcast; ties keep their order. */
export const rankOfflineChannels = (
  channels: readonly FollowedChannel[],
  counts: ReadonlyMap<string, number>,
) =>
  channels
    .map((channel) => ({
      channel,
      newVideoCount: counts.get(channel.id) ?? 0,
      startedAt: timeOf(channel.lastBroadcast?.startedAt),
    }))
    .sort((a, b) => b.newVideoCount - a.newVideoCount || b.startedAt - a.startedAt);
