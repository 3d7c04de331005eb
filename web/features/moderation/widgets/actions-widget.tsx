/*
 * Lists a channel's moderation actions from two sources: pages fetched from the service and
 * messages pushed live. `usePushedActions` turns messages into the shape of fetched actions and
 * collects them, and the widget puts them in front of the fetched ones, with each id listed once.
 * When the query is read again, the collected pushes are dropped, because the response contains
 * them. Older pages are added through the sentinel at the end of the list.
 */
import { useQuery } from '@apollo/client/react';
import { useCallback, useState } from 'react';
import { graphql } from '#app/graphql';
import { clock, type FactQuery, getUniqueID } from '#app/platform';
import { formatMessage } from '#web/platform';
import { LoadMoreSentinel } from '../feed';
import { MissingContent, type ModeratedChannel } from '../page-states';
import { readModerationAction, useModeratorActionsListener } from '../status';
import { ActionItem, type ModerationAction } from './action-item';
import { EmptyNote, FoldingList } from './folding-list';

const OWNER = { _: 'ModActionsWidget' };

const ACTIONS_QUERY = graphql(`
  query PortalModerationActions($channelID: ID!, $cursor: Cursor) {
    channel(id: $channelID) {
      id
      moderationActions(first: 10, after: $cursor) {
        edges {
          cursor
          node {
            id
            action
            args
            createdAt
            targetLogin
            moderatorID
          }
        }
        pageInfo {
          hasNextPage
        }
      }
    }
  }
`);

/** The actions pushed since `query` was last read, the newest first. */
function usePushedActions(channelID: string, query: FactQuery): ModerationAction[] {
  const [actions, setActions] = useState<ModerationAction[]>([]);
  useModeratorActionsListener(
    channelID,
    (message) => {
      const data = readModerationAction(message);
      if (!data) return;
      // A push names the target first. Splitting that off gives `args` the layout of a fetched
      // action: ['orla', '600', 'spam'] becomes ['600', 'spam'].
      const [login = '', ...args] = data.args;
      // An action pushed without an id gets a generated one, because the list needs a key for it.
      // The time is that of arrival, and the login from the arguments stands in when the message's
      // own field is missing or empty.
      const pushed = {
        id: data.id ?? getUniqueID(),
        action: data.moderation_action,
        args,
        createdAt: new Date(clock().now()).toISOString(),
        targetLogin: data.target_user_login || login,
        moderatorID: data.created_by_user_id,
      };
      // The updater form keeps both actions when two messages arrive before the next render.
      setActions((earlier) => [pushed, ...earlier]);
    },
    query,
    // The response has these in their places among the missed ones.
    () => setActions([]),
  );
  return actions;
}

export function ActionsWidget({ channelID }: ModeratedChannel) {
  // Bypass the cache, which missed the pushes sent while the widget was switched off.
  const query = useQuery(ACTIONS_QUERY, {
    variables: { channelID },
    fetchPolicy: 'network-only',
    nextFetchPolicy: 'cache-first',
  });
  const pushed = usePushedActions(channelID, query);
  const { fetchMore } = query;
  const connection = query.data?.channel?.moderationActions;
  // The next page starts after the last edge. Undefined until there is one.
  const cursor = connection?.edges?.at(-1)?.cursor;
  const loadMore = useCallback(() => fetchMore({ variables: { cursor } }), [fetchMore, cursor]);

  // Has to come after the hooks above, which must run on every render.
  if (!connection) return <MissingContent query={query} />;
  // Missing edges count as an empty page. In the merge below, a `Map` keeps the place of an id's
  // first entry but the value of its last: pushed [c, b] and fetched [b, a] give c, b, a, with b
  // in its fetched version.
  const fetched = connection.edges?.map(({ node }) => node) ?? [];
  // An action taken while the first page loads is both pushed and fetched.
  const actions = [...new Map([...pushed, ...fetched].map((action) => [action.id, action])).values()];
  if (actions.length === 0)
    return <EmptyNote>{formatMessage('Nobody has been moderated yet.', OWNER)}</EmptyNote>;
  return (
    <FoldingList label={formatMessage('List of actions', OWNER)}>
      {actions.map((action) => (
        <ActionItem key={action.id} action={action} />
      ))}
      <LoadMoreSentinel loadMore={loadMore} enabled={connection.pageInfo?.hasNextPage ?? false} />
    </FoldingList>
  );
}
