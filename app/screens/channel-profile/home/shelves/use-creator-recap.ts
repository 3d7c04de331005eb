/*
 * Works out whether to prompt a creator about the newest stream, and with what content. The query
 * runs only while the recap editor is available and asks for a single stream summary. That summary
 * has to pass two checks before it is reduced to a stage, a start time and a thumbnail.
 */
import { useQuery } from '@apollo/client/react';
import { ALLOWS_FAILED_ENTRIES, graphql } from '#app/graphql';
import { clock, toPhoneTime } from '#app/platform';
import { useRecapEditorAvailability } from '#app/screens/discovery-feed/recaps-shelf/data';

const CHANNEL_PROFILE_CREATOR_RECAP_QUERY = graphql(`
  query ChannelProfileCreatorRecap($channelID: ID!) {
    channel: user(id: $channelID) {
      id
      streamSummaries(first: 1) {
        startedAt
        clipsCreated
        streamRecap {
          isAutoPublishEnabled
          recap { id state postedAt clips { clip { id assets { id thumbnailURL(height: 272) } } } }
        }
      }
    }
  }
`);

interface CreatorRecapCTA {
  stage: 'queued-for-auto-post' | 'awaiting-clips';
  lastStartedAt: string | null;
  thumbnailURL: string | null;
}

/** What to offer a creator whose last stream has clips and no posted recap; otherwise null. */
export function useChannelProfileCreatorRecapCTA(channelID: string): CreatorRecapCTA | null {
  const { isAvailable } = useRecapEditorAvailability();
  const { data, previousData } = useQuery(CHANNEL_PROFILE_CREATOR_RECAP_QUERY, {
    variables: { channelID },
    skip: !isAvailable,
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
    context: ALLOWS_FAILED_ENTRIES,
  });
  const summary = (data ?? previousData)?.channel?.streamSummaries?.[0];
  // A missing clip count is treated as zero.
  if (!summary || (summary.clipsCreated ?? 0) <= 0) return null;
  const { recap, isAutoPublishEnabled } = summary.streamRecap ?? {};
  // Being published is not enough to end the prompt: a recap whose postedAt still lies ahead keeps
  // it.
  if (recap?.state === 'PUBLISHED' && toPhoneTime(Date.parse(recap.postedAt ?? '')) <= clock().now())
    return null;
  // The first asset with a thumbnail wins, in clip order. Without a recap, assets is undefined and
  // the URL becomes null.
  const assets = recap?.clips?.flatMap(({ clip }) => clip?.assets ?? []);
  return {
    stage: isAutoPublishEnabled ? 'queued-for-auto-post' : 'awaiting-clips',
    lastStartedAt: summary.startedAt ?? null,
    thumbnailURL: assets?.find(({ thumbnailURL }) => thumbnailURL)?.thumbnailURL ?? null,
  };
}
