import { useApolloClient } from '@apollo/client/react';
import { createContext, type ReactNode, useContext, useEffect, useRef, useState } from 'react';
import type { DocumentType } from '#app/graphql';
import {
  type ErrorReporter,
  NO_FIRST_RESPONSE,
  useErrorReporter,
  useOnReturnFromBackground,
} from '#app/platform';
import { usePushedFact } from '#app/pubsub/client';
import { onsiteNotifications } from '#app/pubsub/topics';
import { LIST_SAFETY_NOTIFICATIONS_QUERY } from './documents';

const DISPLAY_TYPE = 'SAFETY';
const LIST_LIMIT = 20;

type SafetyList = DocumentType<typeof LIST_SAFETY_NOTIFICATIONS_QUERY>;
type ListResult = { data?: SafetyList; error?: unknown };

export interface SafetyNotice {
  notificationId: string;
  /** The notice's title. May be empty, like the subtitle. */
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

const SafetyListContext = createContext<SafetyList | undefined>(undefined);

/**
 * Reads the viewer's safety notifications once for both gates, and again whenever they may have changed. A run of failures
 * is reported once, and keeps the last list.
 */
export function SafetyFeedProvider({ userId, children }: { userId: string; children?: ReactNode }) {
  const client = useApolloClient();
  const errorReporter = useErrorReporter();
  const [list, setList] = useState<SafetyList>();
  const isFailing = useRef(false);

  async function readList(): Promise<ListResult> {
    const result = await client
      .query({
        query: LIST_SAFETY_NOTIFICATIONS_QUERY,
        variables: { limit: LIST_LIMIT, displayType: DISPLAY_TYPE },
        fetchPolicy: 'no-cache',
        errorPolicy: 'all',
      })
      .catch((error: unknown): ListResult => ({ error }));
    settleSafetyFeed(result, {
      onResolved() {
        isFailing.current = false;
      },
      onFailure(error) {
        if (!isFailing.current)
          reportSafetyFailure(errorReporter, error, 'SafetyNotifications_ListUsageLimit', 'safety-feed');
        isFailing.current = true;
      },
    });
    return result;
  }

  const read = usePushedFact(onsiteNotifications(userId), {
    fold({ displayType }, reread) {
      if (displayType === DISPLAY_TYPE) reread();
    },
    query: { ...NO_FIRST_RESPONSE, refetch: readList },
    onReread: ({ data }) => setList(data),
    newStreamOf: null,
    // The daily limit also ends what plays over the host's screens. And once it is lifted, a surface with an old list would go
    // on hiding the screens of all surfaces.
    actsUnseen: true,
  });
  useEffect(() => read(), [read]);
  // A daily limit has often ended by then. The push connection died meanwhile, which can take a while to notice.
  useOnReturnFromBackground(() => {
    if (list?.currentUser?.notifications?.edges?.length) read();
  });
  return <SafetyListContext value={list}>{children}</SafetyListContext>;
}

/** The user's notices of one type. Needs a `SafetyFeedProvider` above the caller. */
export function useSafetyNotices(userId: string, type: string): SafetyNotice[] {
  const user = useContext(SafetyListContext)?.currentUser;
  // Right after a login the list can belong to a viewer whose id the session doesn't hold yet.
  if (user?.id !== userId) return [];
  return (user.notifications?.edges ?? []).flatMap((edge) => {
    const node = edge?.node;
    if (node?.type !== type) return [];
    const textOf = (label: string) =>
      node.dataBlocks?.find((block) => block.label === label)?.content?.body ?? '';
    return { notificationId: node.id, title: textOf('title'), subtitle: textOf('subtitle') };
  });
}
