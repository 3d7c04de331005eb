import { useQuery } from '@apollo/client/react';
import { useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { useLatestRef } from '#app/platform';
import { GET_PINNED_CHAT_QUERY, PinnedChatService } from '#app/pubsub';
import { useFetchSupplementary } from '../../kernel';
import type { HighlightServiceProps } from '../registry';
import { useHighlightStack } from '../store';
import { payloadFromEvent, payloadFromQuery, useHiddenAuthors } from './model';
import { createPinKeeper } from './pin-keeper';

const messages = defineMessages({
  announcement: { id: 'ZO4GYw', defaultMessage: 'New pinned message!' },
});

/** Shows the channel's moderator pin: first from the query, then from push messages. */
export function PinnedChatHighlightService(props: HighlightServiceProps) {
  const { channelId, isLive, bar } = props;
  const stack = useHighlightStack();
  const intl = useLatestRef(useIntl());
  const [keeper] = useState(() =>
    createPinKeeper({ stack, bar, announce: () => intl.current.formatMessage(messages.announcement) }),
  );
  const hiddenAuthors = useHiddenAuthors();
  useEffect(() => keeper.hideAuthors(hiddenAuthors), [keeper, hiddenAuthors]);
  useEffect(() => keeper.stop, [keeper]);

  const mayFetch = useFetchSupplementary();
  const query = useQuery(GET_PINNED_CHAT_QUERY, {
    variables: { channelID: channelId },
    fetchPolicy: 'network-only',
    // Pinning from chat refetches the query, and that response arrives through the cache.
    nextFetchPolicy: 'cache-first',
    skip: !channelId || !isLive || !mayFetch,
  });
  const { data } = query;
  useEffect(() => {
    const pin = payloadFromQuery(data, channelId);
    if (pin) keeper.takeQueried(pin);
  }, [data, channelId, keeper]);

  return (
    <PinnedChatService
      channelId={channelId}
      firstResponse={query}
      onPinned={(event) => {
        if (!event.type || event.type === 'MOD') keeper.takePushed(payloadFromEvent(event, channelId));
      }}
      onPinUpdated={keeper.update}
      onUnpinned={keeper.remove}
      onReread={(answer) => keeper.takeReread(payloadFromQuery(answer, channelId))}
    />
  );
}
