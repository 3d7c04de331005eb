import { type DocumentType, graphql, withoutErroredPaths } from '#app/graphql';

export const CHANNEL_PROFILE_CLIPS_QUERY = graphql(`
  query ChannelProfileClips($channelID: ID!, $criteria: UserClipsInput, $limit: Int!, $cursor: Cursor, $reacted: Boolean!, $reactedChannelID: ID) {
    user(id: $channelID) @skip(if: $reacted) {
      id
      clips(first: $limit, after: $cursor, criteria: $criteria) { ...ChannelProfileClipsPage }
    }
    clipsIReactedTo(first: $limit, after: $cursor, broadcasterID: $reactedChannelID) @include(if: $reacted) { ...ChannelProfileClipsPage }
  }
  fragment ChannelProfileClipsPage on ClipConnection {
    edges { cursor node { ...BrowseCategoryClipCard } }
    pageInfo { hasNextPage }
  }
`);

type ClipsData = DocumentType<typeof CHANNEL_PROFILE_CLIPS_QUERY>;
type Connection = NonNullable<ClipsData['clipsIReactedTo']>;

export type ChannelProfileClipsPeriod = 'LAST_DAY' | 'LAST_WEEK' | 'LAST_MONTH' | 'ALL_TIME';
export type ChannelProfileClipsView = 'channel' | 'created' | 'reacted';

export interface ClipsFilters {
  period: ChannelProfileClipsPeriod;
  featuredOnly: boolean;
  view: ChannelProfileClipsView;
}

export const channelProfileClipsCriteria = ({
  channelID,
  period,
  featuredOnly,
  view,
}: ClipsFilters & { channelID: string }) =>
  view === 'created'
    ? { curatorID: channelID, role: 'CURATOR', period, sort: 'CREATED_AT_DESC' }
    : {
        broadcasterID: channelID,
        role: 'BROADCASTER',
        period,
        sort: 'VIEWS_DESC',
        ...(featuredOnly && { isFeatured: true }),
      };

export const connectionOf = (data: ClipsData | undefined) => data?.clipsIReactedTo ?? data?.user?.clips;

const append = (loaded: Connection | null | undefined, page: Connection): Connection => ({
  ...page,
  edges: [...(loaded?.edges ?? []), ...(page.edges ?? [])],
});

/** Appends a page to the loaded clips, without the entries that failed. */
export function mergeClipsPage(loaded: ClipsData, nextPage: ClipsData | undefined): ClipsData {
  const { clipsIReactedTo, user } = withoutErroredPaths(nextPage) ?? {};
  if (clipsIReactedTo) return { ...loaded, clipsIReactedTo: append(loaded.clipsIReactedTo, clipsIReactedTo) };
  if (!user?.clips) return loaded;
  return { ...loaded, user: { ...loaded.user, ...user, clips: append(loaded.user?.clips, user.clips) } };
}
