/*
 * Provides a small context that says which channel is shown and whether its channel points are
 * enabled. The provider queries by login and passes the answer down; without a provider, consumers
 * get the disabled, unloaded default.
 */
import { useQuery } from '@apollo/client/react';
import { type ReactNode, useMemo } from 'react';
import { graphql } from '#app/graphql';
import { createNamedContext } from '#web/platform';

const CHANNEL_POINTS_QUERY = graphql(`
  query PortalChannelPointsContext($channelLogin: String!) {
    user(login: $channelLogin) {
      id
      channel {
        id
        communityPointsSettings {
          isEnabled
        }
      }
    }
  }
`);

interface ChannelPoints {
  channelID?: string;
  channelLogin?: string;
  isChannelPointsEnabled: boolean;
  /** Whether the provider's query has answered. */
  isLoaded: boolean;
}

export const { Context: ChannelPointsContext, withContext: withChannelPointsContext } =
  createNamedContext<ChannelPoints>('ChannelPointsContext', {
    isChannelPointsEnabled: false,
    isLoaded: false,
  });

export function ChannelPointsProvider({
  channelLogin,
  children,
}: {
  channelLogin: string;
  children: ReactNode;
}) {
  const { data } = useQuery(CHANNEL_POINTS_QUERY, { variables: { channelLogin } });
  // The login is known from the first render, the id only after the answer. A login that matches
  // no user still counts as loaded, with no id and points disabled. Memoizing keeps the value's
  // identity, so consumers do not re-render each time the provider does.
  const value = useMemo(
    () => ({
      channelID: data?.user?.id,
      channelLogin,
      isChannelPointsEnabled: data?.user?.channel?.communityPointsSettings?.isEnabled ?? false,
      isLoaded: data !== undefined,
    }),
    [data, channelLogin],
  );
  return <ChannelPointsContext value={value}>{children}</ChannelPointsContext>;
}
