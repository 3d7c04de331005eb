import { useQuery } from '@apollo/client/react';
import { useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { useBlockedUserIds } from '#app/graphql/viewer';
import { useChannelViewerPrivilege } from '#app/moderation/current-user';
import { useLatestRef } from '#app/platform';
import { GET_PINNED_CHAT_QUERY, PinnedChatService } from '#app/pubsub';
import { useFetchSupplementary } from '../../kernel';
import type { HighlightServiceProps } from '../registry';
import { useHighlightStack } from '../store';
import { payloadFromEvent, payloadFromQuery } from './model';
import { createPinKeeper } from './pin-keeper';

const messages = defineMessages({
  announcement: { id: 'ZO4GYw', defaultMessage: 'New pinned message!' },
});

const NOBODY: ReadonlySet<string> = new Set();

/**
 * Shows the channel's moderator pin: first from the query, then from push messages. One by somebody whom the viewer has
 * blocked shows only to moderators, who can take it down.
 */
export function PinnedChatHighlightService(props: HighlightServiceProps) {
  const { channelId, channelLogin, currentUserID, isLive, bar } = props;
  const stack = useHighlightStack();
  const intl = useLatestRef(useIntl());
  const [keeper] = useState(() =>
    createPinKeeper({ stack, bar, announce: () => intl.current.formatMessage(messages.announcement) }),
  );
  const blockedIds = useBlockedUserIds(currentUserID !== undefined);
  const { privilege } = useChannelViewerPrivilege({ channelID: channelId, channelLogin });
  const hiddenIds = privilege === 'viewer' ? blockedIds : NOBODY;
  useEffect(() => keeper.hideAuthors(hiddenIds), [keeper, hiddenIds]);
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
