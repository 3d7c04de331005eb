/*
 * Offers a creator a card that opens the stories composer, and remembers for each channel that the
 * card was dismissed. The data hook combines a host capability, a rollout flag and the stored map
 * of dismissals, and asks the server about eligibility once these three allow the card. The card
 * draws nothing until the answer is yes. Both of its buttons track the tap before they act.
 */
import { useQuery } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { Button, defineMessages } from '#app/components';
import { graphql } from '#app/graphql';
import { hostNavigation } from '#app/host';
import { isRecord, useFlagBoolean } from '#app/platform';
import { createStorageKey, useStorage } from '#app/storage';
import { useChannelProfileHomeTracking } from '../visibility';
import { PromptShelf, type ShelfProps } from './shelf';

const CHANNEL_PROFILE_CREATOR_MESSAGING_QUERY = graphql(`
  query ChannelProfileCreatorMessaging {
    creatorMessagesAvailable { isEligibleCreator }
  }
`);

/**
 * Holds true under the ID of each dismissed channel. A channel that is absent counts as not
 * dismissed, so the empty default hides no card.
 */
const profileCreatorMessagingDismissedChannels = createStorageKey<Record<string, true>>(
  'profileCreatorMessagingDismissedChannels',
  {},
  isRecord,
);

const messages = defineMessages({
  title: { id: 'ProfileHome.messaging', defaultMessage: 'Message your community' },
  description: {
    id: 'ProfileHome.messagingHint',
    defaultMessage: 'Keep your followers posted between streams.',
  },
  compose: { id: 'ProfileHome.messagingCompose', defaultMessage: 'Post an update' },
  dismiss: { id: 'ProfileHome.messagingDismiss', defaultMessage: 'Dismiss' },
});

function useChannelProfileCreatorMessagingData(channelID: string) {
  const isRolledOut = useFlagBoolean('shouts-phase1d-rollout', false);
  const { value: dismissed, setValue, isHydrated } = useStorage(profileCreatorMessagingDismissedChannels);
  // Until the map has loaded, a dismissed card would flash, and a write would drop the other channels.
  const isOffered =
    hostNavigation.canOpenStoriesComposer && isRolledOut && isHydrated && dismissed[channelID] !== true;
  // The skip saves the request when the card could not be shown anyway. After the first read,
  // cache-first lets later updates be served from the cache.
  const { data } = useQuery(CHANNEL_PROFILE_CREATOR_MESSAGING_QUERY, {
    skip: !isOffered,
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
  });
  // Testing isOffered here as well hides the card as soon as the stored map changes, whatever the
  // query still holds.
  return {
    visible: isOffered && data?.creatorMessagesAvailable?.isEligibleCreator === true,
    // The write replaces the whole map, so the old entries are spread in first: dismissing b turns
    // { a: true } into { a: true, b: true }.
    dismiss: () => setValue({ ...dismissed, [channelID]: true }),
  };
}

export function CreatorMessagingCard({ channelID, registerShelf }: ShelfProps & { channelID: string }) {
  const { formatMessage } = useIntl();
  const { trackClick } = useChannelProfileHomeTracking();
  const { visible, dismiss } = useChannelProfileCreatorMessagingData(channelID);
  // This return has to stay below the hooks, which React needs in the same order on every render.
  if (!visible) return null;

  function compose(): void {
    trackClick('creator_messaging');
    hostNavigation.openStoriesComposer();
  }

  function dismissCard(): void {
    trackClick('creator_messaging_dismiss');
    dismiss();
  }

  return (
    <PromptShelf
      itemName="creator_messaging"
      registerShelf={registerShelf}
      title={formatMessage(messages.title)}
      description={formatMessage(messages.description)}
    >
      <Button size="small" onPress={compose} testID="channel-profile-home-messaging-compose">
        {formatMessage(messages.compose)}
      </Button>
      <Button
        size="small"
        variant="secondary"
        onPress={dismissCard}
        testID="channel-profile-home-messaging-dismiss"
      >
        {formatMessage(messages.dismiss)}
      </Button>
    </PromptShelf>
  );
}
