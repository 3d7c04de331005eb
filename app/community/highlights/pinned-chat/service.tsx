import { useQuery } from '@apollo/client/react';
import { useEffect, useState } from 'react';
import { GET_PINNED_CHAT_QUERY, PinnedChatService } from '#app/pubsub';
import { useFetchSupplementary } from '../../kernel';
import type { HighlightServiceProps } from '../registry';
import { useHighlightDispatch } from '../store';
import { payloadFromEvent, payloadFromQuery } from './model';
import { createPinKeeper } from './pin-keeper';

/** Puts the channel's moderator pin in the stack: first from the query, then from push messages. */
export function PinnedChatHighlightService({
  channelId,
  isLive,
}: Pick<HighlightServiceProps, 'channelId' | 'isLive'>) {
  const dispatch = useHighlightDispatch();
  const [keeper] = useState(() => createPinKeeper(dispatch));
  useEffect(() => keeper.stop, [keeper]);

  const mayFetch = useFetchSupplementary();
  const { data } = useQuery(GET_PINNED_CHAT_QUERY, {
    variables: { channelID: channelId },
    fetchPolicy: 'network-only',
    // Pinning from chat refetches the query, and that response arrives through the cache.
    nextFetchPolicy: 'cache-first',
    skip: !channelId || !isLive || !mayFetch,
  });
  useEffect(() => {
    const pin = payloadFromQuery(data, channelId);
    if (pin) keeper.takeQueried(pin);
  }, [data, channelId, keeper]);

  return (
    <PinnedChatService
      channelId={channelId}
      onPinned={(event) => {
        if (!event.type || event.type === 'MOD') keeper.takePushed(payloadFromEvent(event, channelId));
      }}
      onPinUpdated={keeper.update}
      onUnpinned={keeper.remove}
      onReread={(answer) => keeper.takeReread(payloadFromQuery(answer, channelId))}
    />
  );
}
