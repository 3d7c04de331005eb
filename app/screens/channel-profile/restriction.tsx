/*
 * Reads one channel's safety status and reduces it to a yes or no, and separately draws the notice
 * for a restricted channel. The banner does not consult the hook, so whoever renders it decides
 * from the hook's answer.
 */
import { useQuery } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { defineMessages, InFeatureNotification } from '#app/components';
import { graphql, useAnsweredAt } from '#app/graphql';
import { useStaleRefresh } from '#app/platform';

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
  visible,
}: {
  channelID: string | undefined;
  enabled: boolean;
  visible: boolean;
}): boolean {
  // A missing ID also skips the query, so the fallback in the variables is there for the type and
  // isn't sent.
  const skip = !enabled || !channelID;
  const query = useQuery(CHANNEL_PROFILE_RESTRICTION_QUERY, {
    variables: { channelID: channelID ?? '' },
    skip,
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
  });
  // The host keeps a profile mounted in its tab, longer than a restriction lasts.
  const readAt = useAnsweredAt(query);
  // With a limit of zero, an answer counts as too old as soon as the profile returns from being
  // covered.
  useStaleRefresh({ isShown: visible && !skip, maxAgeAfterCoverMs: 0, readAt, refresh: query.refetch });
  const { data, previousData } = query;
  // The previous answer fills in while a new one is on its way, so the banner doesn't flicker.
  const user = (data ?? previousData)?.user;
  // After a change of channel the previous answer still belongs to the old one. Comparing IDs
  // keeps its restriction off the new profile.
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
