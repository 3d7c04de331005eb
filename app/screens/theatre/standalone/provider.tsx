import { type ReactNode, useMemo } from 'react';
import { SheetHost } from '#app/components';
import { isFollowing } from '#app/follow';
import { type DocumentType, graphql } from '#app/graphql';
import { usePlatform, useViewerId } from '#app/platform';
import { useIsChannelLive } from '#app/pubsub';
import { useOpenLogin } from '#app/session';
import { type Channel, ChannelProvider, ChatHandleProvider } from '#app/theatre-session';
import { channelSalesOf } from '../state';
import { CommerceSheets } from './commerce-sheets';

const STANDALONE_CHANNEL_FRAGMENT = graphql(`
  fragment StandaloneChannel on User {
    id
    login
    displayName
    stream { id }
    subscriptionProducts { id self { canGiftInChannel } }
    self {
      subscriptionBenefit { id }
      follower {
        followedAt
        disableNotifications
        notificationSettings { ...FollowEdgeNotificationSettingsFragment }
      }
    }
  }
`);

interface StandaloneChannelProviderProps {
  /** The channel's data. The screen's own query spreads the fragment `StandaloneChannel` to get it. */
  channel: DocumentType<typeof STANDALONE_CHANNEL_FRAGMENT>;
  /** The name of the feature that requests a login, for the host's login prompt. */
  loginSource: string;
  children: ReactNode;
}

/** Gives a screen without a player `useChannel()`, `useChatHandle()` and the sheets that sell the channel's things. */
export function StandaloneChannelProvider({
  channel,
  loginSource,
  children,
}: StandaloneChannelProviderProps) {
  const { isLoggedIn, login: viewerLogin } = usePlatform().session;
  const viewerId = useViewerId();
  const requireLogin = useOpenLogin(loginSource);

  const { id } = channel;
  const login = channel.login ?? '';
  const displayName = channel.displayName ?? login;
  const isLive = useIsChannelLive(id, Boolean(channel.stream));
  const follows = isFollowing(channel);
  const value = useMemo<Channel>(
    () => ({
      id,
      login,
      displayName,
      isLive,
      viewer: { isLoggedIn, id: viewerId, login: viewerLogin, isFollowing: follows },
      requireLogin,
    }),
    [id, login, displayName, isLive, isLoggedIn, viewerId, viewerLogin, follows, requireLogin],
  );
  return (
    <ChannelProvider value={value}>
      <ChatHandleProvider>
        <CommerceSheets
          {...channelSalesOf(channel.subscriptionProducts)}
          isCreator={viewerId === id}
          isSubscribed={Boolean(channel.self?.subscriptionBenefit)}
        >
          <SheetHost>{children}</SheetHost>
        </CommerceSheets>
      </ChatHandleProvider>
    </ChannelProvider>
  );
}
