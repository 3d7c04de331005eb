/*
 * Shows the messages that are held back in a channel, below checkboxes that choose which reasons
 * to see. The filters live in a provider that both halves share: `Filters` writes them and
 * `CaughtMessages` applies them on the client to the complete answer, so a changed checkbox sends
 * no request. A push on the queue's topic triggers a new read of the query.
 */
import { useQuery } from '@apollo/client/react';
import { type DocumentType, graphql } from '#app/graphql';
import { vodederQueue } from '#app/pubsub/topics';
import { Button } from '#web/core-ui/buttons';
import { LabeledControlRow } from '#web/core-ui/forms';
import { SourceIconVodeder } from '#web/core-ui/icons';
import { LayoutBox } from '#web/core-ui/layout';
import { formatMessage, usePageStore, usePushedFact } from '#web/platform';
import { ActivityFeedItem, useDisplayNameByUserID } from '../feed';
import { MissingContent, type ModeratedChannel } from '../page-states';
import {
  CaughtMessageReasonType,
  defaultVodeDerQueueFilters,
  useVodeDerQueueFilters,
  VodeDerQueueFiltersProvider,
} from '../queue-filters';
import { EmptyNote, FoldingList } from './folding-list';
import { categoryLabel, reasonLabel, reasonLabels } from './queue-labels';

const OWNER = { _: 'VodeDerQueueWidget' };

const CAUGHT_MESSAGES_QUERY = graphql(`
  query PortalCaughtMessages($channelID: ID!) {
    channel(id: $channelID) {
      id
      caughtMessages {
        id
        text
        sentAt
        senderID
        reason {
          __typename
          ... on VodeDerCaughtMessageReason {
            category
          }
        }
      }
    }
  }
`);

/**
 * One entry of the query's list. Channel and list are both nullable in the schema, so each is
 * unwrapped before the element type is taken.
 */
type CaughtMessage = NonNullable<
  NonNullable<DocumentType<typeof CAUGHT_MESSAGES_QUERY>['channel']>['caughtMessages']
>[number];

/**
 * The rows come from the enum, whose values also serve as filter keys. A checkbox updates its own
 * key; the button passes the complete defaults.
 */
function Filters() {
  const { filters, updateFilters, allOptionsEnabled } = useVodeDerQueueFilters();
  const labels = reasonLabels();
  return (
    <LayoutBox role="group" aria-label={formatMessage('Filters', OWNER)}>
      {Object.values(CaughtMessageReasonType).map((reason) => (
        <LabeledControlRow
          key={reason}
          type="checkbox"
          checked={filters[reason]}
          onChange={(event) => updateFilters({ [reason]: event.target.checked })}
        >
          {labels[reason]}
        </LabeledControlRow>
      ))}
      <Button
        variant="secondary"
        disabled={allOptionsEnabled}
        onClick={() => updateFilters(defaultVodeDerQueueFilters())}
      >
        {formatMessage('Show all', OWNER)}
      </Button>
    </LayoutBox>
  );
}

/**
 * A component of its own because `useDisplayNameByUserID` is a hook, which mustn't run inside the
 * loop over the messages.
 */
function CaughtItem({ message: { senderID, sentAt, text, reason } }: { message: CaughtMessage }) {
  // The comparison also narrows the union, as `category` exists on this reason alone. The subtitle
  // then takes the first label it finds: a known category gives "Profanity", an unknown one
  // "Caught by VodeDer", a blocked term has null here and gives "Blocked terms", and an unknown
  // reason gives "Held messages".
  const category = reason.__typename === CaughtMessageReasonType.VodeDer ? reason.category : null;
  return (
    <ActivityFeedItem
      createdAt={new Date(sentAt)}
      exactTime
      icon={<SourceIconVodeder size={20} />}
      title={useDisplayNameByUserID(senderID)}
      subtitle={categoryLabel(category) ?? reasonLabel(reason.__typename)}
      extraContent={text}
    />
  );
}

function CaughtMessages({ channelID }: { channelID: string }) {
  const { filters, someOptionsEnabled } = useVodeDerQueueFilters();
  const userID = usePageStore((state) => state.currentUser?.id);
  // `cache-and-network` shows a cached queue at once and still asks the service, since messages
  // may have been held or resolved in the meantime.
  const query = useQuery(CAUGHT_MESSAGES_QUERY, {
    variables: { channelID },
    fetchPolicy: 'cache-and-network',
    // A refetch must not join a request that left before the push.
    context: { queryDeduplication: false },
  });
  usePushedFact({
    topic: vodederQueue(userID, channelID).topic,
    // The push serves just as a signal. Its content is ignored and the whole queue is read again.
    fold: (_message, reread) => reread(),
    query,
  });

  // Nothing switches off a reason that this page doesn't know. Its messages need a moderator, too.
  const messages = query.data?.channel?.caughtMessages?.filter(
    ({ reason }) => filters[reason.__typename] !== false,
  );
  // Undefined covers a first load, a failure without data and a null channel alike;
  // `MissingContent` gets the query to tell them apart. An empty array is truthy and goes on to
  // the next check.
  if (!messages) return <MissingContent query={query} />;
  // Counts after filtering, so the note has to tell a queue without matches from a viewer who has
  // unchecked all reasons.
  if (messages.length === 0) {
    return (
      <EmptyNote>
        {someOptionsEnabled
          ? formatMessage('No messages are held for these reasons.', OWNER)
          : formatMessage('Choose a reason to see its messages.', OWNER)}
      </EmptyNote>
    );
  }
  return (
    <FoldingList label={formatMessage('Held messages', OWNER)}>
      {messages.map((message) => (
        <CaughtItem key={message.id} message={message} />
      ))}
    </FoldingList>
  );
}

/**
 * The provider wraps both children, or they would not share one set of filters.
 */
export function QueueWidget({ channelID }: ModeratedChannel) {
  return (
    <VodeDerQueueFiltersProvider>
      <Filters />
      <CaughtMessages channelID={channelID} />
    </VodeDerQueueFiltersProvider>
  );
}
