import type { ApolloClient } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { useEffect, useRef, useState } from 'react';
import type { DocumentType } from '#app/graphql';
import { clock, type ErrorReporter, useErrorReporter } from '#app/platform';
import { usePubsubTopicOptional, usePubsubTopicResubscribed } from '#app/pubsub/client';
import { onsiteNotifications } from '#app/pubsub/topics';
import { LIST_SAFETY_NOTIFICATIONS_QUERY } from './documents';

const DISPLAY_TYPE = 'SAFETY';
const LIST_LIMIT = 20;
export const SAFETY_RETRY_MS = 30_000;

type SafetyList = DocumentType<typeof LIST_SAFETY_NOTIFICATIONS_QUERY>;
type ListResult = { data?: SafetyList; error?: unknown };

export interface SafetyNotice {
  notificationId: string;
  /** May be empty, like the subtitle. */
  title: string;
  subtitle: string;
}

export function reportSafetyFailure(
  reporter: ErrorReporter,
  error: unknown,
  operation: string,
  context: string,
) {
  reporter.report(error, {
    level: 'warning',
    tags: { vx_error_type: 'safety-notifications' },
    extra: { operation, context },
  });
}

/** Calls exactly one of the handlers. A result with errors is a failure even if it has data: half a list could lift a limit. */
export function settleSafetyFeed(
  { data, error }: ListResult,
  {
    onResolved,
    onFailure,
  }: { onResolved(data: SafetyList | undefined): void; onFailure(error: unknown): void },
): void {
  if (error) onFailure(error);
  else onResolved(data);
}

const requestsOfThisTick = new WeakMap<ApolloClient, Promise<ListResult>>();

/** Reads in the same tick share a request. A later one never does: that request may be older than the push message. */
function readList(client: ApolloClient): Promise<ListResult> {
  const shared = requestsOfThisTick.get(client);
  if (shared) return shared;
  const request = client
    .query({
      query: LIST_SAFETY_NOTIFICATIONS_QUERY,
      variables: { limit: LIST_LIMIT, displayType: DISPLAY_TYPE },
      fetchPolicy: 'no-cache',
      errorPolicy: 'all',
      context: { queryDeduplication: false },
    })
    .catch((error: unknown) => ({ error }));
  requestsOfThisTick.set(client, request);
  queueMicrotask(() => requestsOfThisTick.delete(client));
  return request;
}

function noticesOf(list: SafetyList | undefined, type: string): SafetyNotice[] {
  return (list?.currentUser?.notifications?.edges ?? []).flatMap((edge) => {
    const node = edge?.node;
    if (node?.type !== type) return [];
    const textOf = (label: string) =>
      node.dataBlocks?.find((block) => block.label === label)?.content?.body ?? '';
    return { notificationId: node.id, title: textOf('title'), subtitle: textOf('subtitle') };
  });
}

/** The viewer's safety notifications of one type. A failed read keeps the last ones and is retried. */
export function useSafetyNotices(userId: string, type: string): readonly SafetyNotice[] {
  const client = useApolloClient();
  const errorReporter = useErrorReporter();
  const [notices, setNotices] = useState<readonly SafetyNotice[]>([]);
  const read = useRef<() => void>(null);

  useEffect(() => {
    let latestRead = 0;
    let isFailing = false;
    let retryTimer: unknown;
    async function load(): Promise<void> {
      clock().clearTimeout(retryTimer);
      const thisRead = ++latestRead;
      const result = await readList(client);
      if (thisRead !== latestRead) return;
      settleSafetyFeed(result, {
        onResolved(list) {
          isFailing = false;
          setNotices(noticesOf(list, type));
        },
        onFailure(error) {
          if (!isFailing)
            reportSafetyFailure(errorReporter, error, 'SafetyNotifications_ListUsageLimit', type);
          isFailing = true;
          retryTimer = clock().setTimeout(load, SAFETY_RETRY_MS);
        },
      });
    }
    read.current = load;
    void load();
    return () => {
      latestRead++;
      read.current = null;
      clock().clearTimeout(retryTimer);
    };
  }, [client, errorReporter, type]);

  const topic = onsiteNotifications(userId);
  usePubsubTopicOptional(topic, ({ displayType }) => {
    if (displayType === DISPLAY_TYPE) read.current?.();
  });
  usePubsubTopicResubscribed(topic, () => read.current?.());
  return notices;
}
