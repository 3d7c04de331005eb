import { useApolloClient, useQuery } from '@apollo/client/react';
import { useEffect, useMemo } from 'react';
import { subscribeFollowChanges } from '#app/follow';
import { ALLOWS_FAILED_ENTRIES, type DocumentType, graphql } from '#app/graphql';
import { joinSubscriptions, useFactRead, usePlatform } from '#app/platform';
import { subscribeStreamEnds } from '#app/theatre-session/entry';
import type { FeedRecommendationsContext } from '../model';
import { useFeedSelector } from '../store';

const MWEB_FEED_FOLLOWED_CHANNELS_RECS_QUERY = graphql(`
  query MwebFeedFollowedChannelsRecs($input: SideNavInput!) {
    sideNav(input: $input) {
      sections {
        edges {
          node {
            id
            content {
              edges {
                node {
                  __typename
                  ... on Stream {
                    id
                    viewersCount
                    previewImageURL(width: 320, height: 180)
                    isDualFormat
                    width
                    height
                    isEncrypted
                    game {
                      id
                      displayName
                    }
                    broadcaster {
                      id
                      login
                      displayName
                      profileImageURL(width: 70)
                      roles {
                        isPartner
                      }
                    }
                  }
                  ... on User {
                    id
                    login
                    displayName
                    profileImageURL(width: 70)
                    roles {
                      isPartner
                    }
                  }
                }
              }
            }
          }
        }
      }
    }
  }
`);

type SideNav = DocumentType<typeof MWEB_FEED_FOLLOWED_CHANNELS_RECS_QUERY>['sideNav'];

const FOLLOWED_SECTION_ID = 'provider-side-nav-followed-channels-1';
const CHANNEL_LIMIT = 6;

export interface FollowedChannel {
  id: string;
  login: string;
  displayName: string;
  profileImageURL: string;
  thumbnailUrl: string;
  viewersCount: number | null;
  category: string | null;
  isPartner: boolean;
  isLive: boolean;
  // The fields from here on tell the host which stage can play the stream.
  isDualFormat: boolean;
  width: number | null;
  height: number | null;
  isEncrypted: boolean;
}

/** The row's channels: live ones first, and offline ones in the places that are left. */
export function selectFollowedChannels(
  sideNav: SideNav | undefined,
  blockedUserIds?: ReadonlySet<string>,
): FollowedChannel[] {
  const section = sideNav?.sections?.edges?.find(({ node }) => node?.id === FOLLOWED_SECTION_ID)?.node;
  const channels = (section?.content?.edges ?? []).flatMap(({ node }): FollowedChannel | [] => {
    const stream = node?.__typename === 'Stream' ? node : undefined;
    const user = node?.__typename === 'User' ? node : stream?.broadcaster;
    if (!user?.login || blockedUserIds?.has(user.id)) return [];
    return {
      id: user.id,
      login: user.login,
      displayName: user.displayName ?? user.login,
      profileImageURL: user.profileImageURL ?? '',
      thumbnailUrl: stream?.previewImageURL ?? '',
      viewersCount: stream?.viewersCount ?? null,
      category: stream?.game?.displayName ?? null,
      isPartner: user.roles?.isPartner ?? false,
      isLive: stream !== undefined,
      isDualFormat: stream?.isDualFormat ?? false,
      width: stream?.width ?? null,
      height: stream?.height ?? null,
      isEncrypted: stream?.isEncrypted ?? false,
    };
  });
  const offline = channels.filter(({ isLive }) => !isLive);
  return [...channels.filter(({ isLive }) => isLive), ...offline].slice(0, CHANNEL_LIMIT);
}

/** The live channels that fill whole rows of two. */
export function bigSixGridChannels(channels: readonly FollowedChannel[]): FollowedChannel[] {
  const live = channels.filter(({ isLive }) => isLive);
  return live.slice(0, live.length - (live.length % 2));
}

const variablesOf = (recommendationContext: FeedRecommendationsContext) => ({
  input: { recommendationContext, followSortOrder: 'RECS' },
});

export function useFeedFollowedChannels(enabled: boolean, context: FeedRecommendationsContext) {
  const { data, loading } = useQuery(MWEB_FEED_FOLLOWED_CHANNELS_RECS_QUERY, {
    variables: variablesOf(context),
    skip: !enabled,
    context: ALLOWS_FAILED_ENTRIES,
  });
  const sideNav = data?.sideNav;
  const blocked = useFeedSelector(({ blockedUserIds }) => blockedUserIds);
  return { channels: useMemo(() => selectFollowedChannels(sideNav, blocked), [sideNav, blocked]), loading };
}

/**
 * Loads the channels beside the feed's first page. Loads them again for each new `generation` of the feed, when the viewer
 * returns from a filtered feed or a stream that has ended, and when their follows change.
 */
export function usePrefetchFeedFollowedChannelsRecs(
  enabled: boolean,
  context: FeedRecommendationsContext,
  generation: number,
): void {
  const client = useApolloClient();
  const { userId } = usePlatform().session;
  const read = useFactRead(() =>
    client.query({
      query: MWEB_FEED_FOLLOWED_CHANNELS_RECS_QUERY,
      variables: variablesOf(context),
      fetchPolicy: 'network-only',
      context: ALLOWS_FAILED_ENTRIES,
    }),
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new context or generation is read
  useEffect(() => {
    if (!enabled) return;
    read.start();
    return () => void read.stop();
  }, [read, enabled, context, generation]);
  useEffect(() => {
    if (!enabled || !userId) return;
    const reread = () => {
      read.overtake();
      read.start();
    };
    const changes = joinSubscriptions(subscribeFollowChanges(userId, reread), subscribeStreamEnds(reread));
    return () => changes.remove();
  }, [read, enabled, userId]);
}
