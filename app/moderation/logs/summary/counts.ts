import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { type DocumentType, graphql } from '#app/graphql';

// The arguments match those of the tabs' queries, so that both share their cache entries and a tab updates the counts.
const MWEB_VIEWER_CARD_MOD_LOGS_COUNT_QUERY = graphql(`
  query ViewerCardModLogsCount($channelID: ID!, $targetID: ID!) {
    viewerCardModLogs(channelID: $channelID, targetID: $targetID) {
      messages(first: 50) {
        ... on ViewerCardModLogsMessagesConnection {
          count
        }
      }
      bans(first: 100) {
        ... on ModLogsTargetedActionsConnection {
          count
        }
      }
      timeouts(first: 100) {
        ... on ModLogsTargetedActionsConnection {
          count
        }
      }
      warnings(first: 100) {
        ... on ModLogsTargetedActionsConnection {
          count
        }
      }
      comments(first: 100) {
        ... on ModLogsCommentConnection {
          edges {
            cursor
            node {
              id
            }
          }
          pageInfo {
            hasNextPage
          }
        }
      }
    }
  }
`);

const MESSAGES_CAP = 999;
const OTHER_CAP = 99;

export type ModLogsTabKey = 'messages' | 'actions' | 'comments';

type Count = number | null;

export interface ModLogsCounts {
  messagesCount: Count;
  bansCount: Count;
  timeoutsCount: Count;
  warningsCount: Count;
  modCommentsCount: Count;
}

const countOf = (list: object | null | undefined): Count =>
  list && 'count' in list && typeof list.count === 'number' ? list.count : null;

export function deriveModLogsCounts(
  answer: DocumentType<typeof MWEB_VIEWER_CARD_MOD_LOGS_COUNT_QUERY> | undefined,
): ModLogsCounts {
  const logs = answer?.viewerCardModLogs;
  const comments = logs?.comments;
  return {
    messagesCount: countOf(logs?.messages),
    bansCount: countOf(logs?.bans),
    timeoutsCount: countOf(logs?.timeouts),
    warningsCount: countOf(logs?.warnings),
    modCommentsCount: comments && 'edges' in comments ? (comments.edges?.length ?? null) : null,
  };
}

export function useModLogsCountData(channelID: string, targetID: string, skip: boolean) {
  const { data, loading, refetch } = useQuery(MWEB_VIEWER_CARD_MOD_LOGS_COUNT_QUERY, {
    variables: { channelID, targetID },
    fetchPolicy: 'cache-and-network',
    errorPolicy: 'all',
    skip: skip || !channelID,
  });
  return { counts: useMemo(() => deriveModLogsCounts(data), [data]), loading, refetch };
}

export function formatModLogsCount(count: Count, cap: number): string | null {
  if (count === null) return null;
  return count > cap ? `${cap}+` : String(count);
}

/** Formats the counts as "bans/timeouts/warnings", without those that are unknown. */
export const formatModActionsCount = (bans: Count, timeouts: Count, warnings: Count): string | null =>
  [bans, timeouts, warnings].flatMap((count) => formatModLogsCount(count, OTHER_CAP) ?? []).join('/') || null;

export const countTextsOf = (counts: ModLogsCounts): Record<ModLogsTabKey, string | null> => ({
  messages: formatModLogsCount(counts.messagesCount, MESSAGES_CAP),
  actions: formatModActionsCount(counts.bansCount, counts.timeoutsCount, counts.warningsCount),
  comments: formatModLogsCount(counts.modCommentsCount, OTHER_CAP),
});
