import { makeEmoteURL } from '#app/emotes';
import { type DocumentType, graphql } from '#app/graphql';

export const RECOMMENDED_FOLLOW_FOLLOWER_EMOTES_QUERY = graphql(`
  query RecommendedFollowsFollowerEmotes($channelID: ID!) {
    user(id: $channelID) {
      id
      channel {
        id
        localEmoteSets {
          id
          emotes {
            id
            type
          }
        }
      }
    }
  }
`);

const FALLBACK_EMOTE_IDS = ['305954156', '25', '425618', '354', '81248'];

/** The emotes of the sets that hold follower emotes only. */
export function followerEmoteIds(
  data: DocumentType<typeof RECOMMENDED_FOLLOW_FOLLOWER_EMOTES_QUERY> | undefined,
): string[] {
  return (data?.user?.channel?.localEmoteSets ?? []).flatMap(({ emotes }) =>
    emotes?.every(({ type }) => type === 'FOLLOWER') ? emotes.flatMap(({ id }) => id || []) : [],
  );
}

/** Always five images: the channel's own emotes, topped up with global ones. */
export const buildFollowerEmoteUrls = (emoteIds: readonly string[]): string[] =>
  [...emoteIds, ...FALLBACK_EMOTE_IDS]
    .slice(0, FALLBACK_EMOTE_IDS.length)
    .map((id) => makeEmoteURL(id, { scale: 2, theme: 'light' }));
