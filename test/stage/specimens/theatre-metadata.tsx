import { ApolloProvider, useQuery } from '@apollo/client/react';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { SnackbarProvider, useTheme } from '#app/components';
import { isFollowing } from '#app/follow';
import { useChannelFollow } from '#app/follow/button';
import { createGraphQLClient } from '#app/graphql';
import { TheatreMetadataSlot } from '#app/screens/theatre/metadata';
import { AuthProvider, AuthSession } from '#app/session';
import { NATIVE_CHANNEL_LIVE_QUERY, type TheatreChannel } from '#app/theatre-session';
import type { Specimens } from '../specimen';

/** The stand-in service runs beside this page. */
const session = new AuthSession();
session.setToken('viewer-token');
const client = createGraphQLClient({ uri: '/gql', credentials: session, onTiming() {} });

const Service = ({ children }: { children: ReactNode }) => (
  <ApolloProvider client={client}>
    <AuthProvider session={session} clientId="stage">
      <SnackbarProvider>{children}</SnackbarProvider>
    </AuthProvider>
  </ApolloProvider>
);

interface MetadataProps {
  login: string;
  change?: (channel: TheatreChannel) => TheatreChannel;
  isOnVideo?: boolean;
  isLoading?: boolean;
  canSubscribe?: boolean;
}

function Metadata({
  login,
  change,
  isOnVideo = false,
  isLoading = false,
  canSubscribe = false,
}: MetadataProps) {
  const { data } = useQuery(NATIVE_CHANNEL_LIVE_QUERY, { variables: { login } });
  const channel = data?.channel && (change ? change(data.channel) : data.channel);
  const follow = useChannelFollow(isFollowing(channel), channel?.id);
  if (!channel) return null;
  return (
    <TheatreMetadataSlot
      {...follow}
      channel={channel}
      resolvedChannel={isLoading ? null : channel}
      isLive={Boolean(channel.stream)}
      supportButtonState={{
        isCreator: false,
        hasSubscriptionProducts: canSubscribe,
        isFollowing: isFollowing(channel),
        isSubscribed: false,
        isUpgradeEligible: false,
      }}
      isPortraitMetadata={!isOnVideo}
      shouldHideMetadata={false}
      onPressChannel={() => {}}
    />
  );
}

function Frame({ children }: { children: ReactNode }) {
  const { colors } = useTheme();
  return (
    <View style={{ marginHorizontal: -16, gap: 24, backgroundColor: colors.backgroundAlt }}>{children}</View>
  );
}

const withLongTexts = (channel: TheatreChannel): TheatreChannel => ({
  ...channel,
  displayName: 'TheLongestNameThatAnybodyEverHad',
  broadcastSettings: channel.broadcastSettings && {
    ...channel.broadcastSettings,
    title:
      'Twelve hours of finding out whether a title can be so long that it needs three whole lines on a phone !giveaway !socials',
  },
});

export default {
  TheatreMetadata: () => (
    <Service>
      <Frame>
        <Metadata login="kestrel" />
        <Metadata login="orla" />
        <Metadata login="juniper" change={withLongTexts} />
        <Metadata login="sol" canSubscribe />
        <Metadata login="mabel" />
        <Metadata login="pax" isLoading />
      </Frame>
    </Service>
  ),
  TheatreMetadataOnVideo: () => (
    <Service>
      <View style={{ gap: 12 }}>
        <Metadata login="kestrel" isOnVideo />
        <Metadata login="brio" isOnVideo change={withLongTexts} />
      </View>
    </Service>
  ),
} satisfies Specimens;
