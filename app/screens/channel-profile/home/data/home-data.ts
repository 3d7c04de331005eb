import { uniqueNodes } from '#app/screens/shared/media-cards';
import { orderedChannelProfileHero } from './hero';
import type { HomeResponse } from './query';

function emoteSetsOf({ channelEmotes, user }: HomeResponse): string[][] {
  const groups = user?.subscriptionProducts?.flatMap((product) => product?.emoteGroups ?? []);
  return [...(channelEmotes?.localEmoteSets ?? []), ...(groups ?? [])]
    .map((set) => [...new Set(set?.emotes?.flatMap((emote) => emote?.id ?? []))])
    .filter((ids) => ids.length > 0);
}

/**
 * Shapes the response for Home; null without a user. Whatever else is missing reads as empty. `blockedIds` are the people who
 * aren't suggested. While it is null, nobody is. Without `mayEndorse` the hero leaves out the endorsed stream.
 */
export function channelProfileHomeData(
  response: HomeResponse | undefined,
  isNewToChannel: boolean,
  blockedIds: ReadonlySet<string> | null,
  mayEndorse = true,
) {
  if (!response?.user) return null;
  const { user } = response;
  const { categoryShelf, streamerShelf } = user.channel?.home?.shelves ?? {};
  const trailer = user.channel?.trailer?.video;
  const broadcasts = uniqueNodes(user.broadcasts?.edges);
  const maySuggest = ({ id }: { id: string }) => blockedIds?.has(id) === false;
  const endorsed = uniqueNodes(user.endorsedChannels?.edges)[0]?.owner;
  return {
    emoteSets: emoteSetsOf(response),
    hero: orderedChannelProfileHero({
      stream: user.stream,
      trailer: trailer?.self?.viewingHistory?.updatedAt ? null : trailer,
      broadcasts,
      autohost: mayEndorse && endorsed && maySuggest(endorsed) ? endorsed.stream : null,
      highlight: uniqueNodes(user.highlights?.edges)[0],
      isNewToChannel,
    }),
    broadcasts,
    featuredShelf: uniqueNodes(user.videoShelves?.edges)[0] ?? null,
    curatedClips: uniqueNodes(user.curatedClips?.edges),
    games: uniqueNodes(categoryShelf?.edges),
    streamers: (streamerShelf?.edges ?? []).flatMap((edge) =>
      edge?.node && maySuggest(edge.node) ? { user: edge.node, trackingID: edge.trackingID ?? null } : [],
    ),
    streamerShelfKind: streamerShelf?.type ?? 'DISABLED',
    primaryTeamName: user.primaryTeam?.displayName ?? null,
  };
}

export type ChannelProfileHomeData = NonNullable<ReturnType<typeof channelProfileHomeData>>;
