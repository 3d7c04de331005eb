import { useQuery } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { defineMessages, InFeatureNotification } from '#app/components';
import { graphql } from '#app/graphql';

const CHANNEL_PROFILE_RESTRICTION_QUERY = graphql(`
  query ChannelProfileRestriction($channelID: ID!) {
    user(id: $channelID) { id channelSafetyStatus }
  }
`);

const messages = defineMessages({
  restricted: {
    id: 'OEADgt',
    defaultMessage:
      "{displayName}'s account is temporarily restricted due to a violation of Vexora's Community Guidelines",
  },
});

/** Whether the channel is restricted for breaking the guidelines. False until the service says so. */
export function useChannelProfileRestrictionStatus({
  channelID,
  enabled,
}: {
  channelID: string | undefined;
  enabled: boolean;
}): boolean {
  const skip = !enabled || !channelID;
  const { data, previousData } = useQuery(CHANNEL_PROFILE_RESTRICTION_QUERY, {
    variables: { channelID: channelID ?? '' },
    skip,
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
  });
  const user = (data ?? previousData)?.user;
  if (skip || user?.id !== channelID) return false;
  return user.channelSafetyStatus?.includes('STREAM_TOS_VIOLATION') ?? false;
}

export function ChannelProfileRestrictionBanner({ displayName }: { displayName: string }) {
  const { formatMessage } = useIntl();
  return (
    <InFeatureNotification
      type="error"
      background="base"
      elevation={1}
      iconTitle={false}
      message={{
        description: formatMessage(messages.restricted, { displayName }),
        descriptionColor: 'textBase',
      }}
      testID="channel-profile-restriction-banner"
    />
  );
}
