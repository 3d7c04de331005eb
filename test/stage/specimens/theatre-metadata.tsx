import { gql } from '@apollo/client';
import { ApolloProvider, useQuery } from '@apollo/client/react';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { SnackbarProvider, useTheme } from '#app/components';
import { makeEmoteURL } from '#app/emotes';
import { isFollowing } from '#app/follow';
import { RemindMeButton, TimeInfo } from '#app/follow/reminders';
import { createGraphQLClient } from '#app/graphql';
import { CollaborationMetadata } from '#app/screens/shared/collaboration/metadata';
import { TheatreMetadataSlot } from '#app/screens/theatre/metadata';
import {
  FOLLOW_CALLOUT_VARIANTS,
  RecommendedFollowsCalloutGraphic,
} from '#app/screens/theatre/metadata/nudge';
import { LiveTheatreContexts } from '#app/screens/theatre/state';
import { AuthProvider, AuthSession } from '#app/session';
import { NATIVE_CHANNEL_LIVE_QUERY, type TheatreChannel, TheatreStoreProvider } from '#app/theatre-session';
import { sampleTheatre } from '../../../app/screens/theatre/state/testing/sample-theatre';
import type { Specimens } from '../specimen';

/** A session on the stand-in service, which runs beside this page. */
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
  if (!channel) return null;
  const theatre = sampleTheatre({
    channel: {
      channel: isLoading ? null : channel,
      basics: channel,
      channelId: channel.id,
      login,
      isLive: Boolean(channel.stream),
    },
    viewer: {
      isFollowing: isFollowing(channel),
      supportButtonState: {
        isCreator: false,
        hasSubscriptionProducts: canSubscribe,
        isFollowing: isFollowing(channel),
        isSubscribed: false,
        isUpgradeEligible: false,
      },
    },
    layout: { stageMode: isOnVideo ? 'landscape-no-chat' : 'portrait' },
  });
  return (
    <TheatreStoreProvider>
      <LiveTheatreContexts theatre={theatre}>
        <TheatreMetadataSlot />
      </LiveTheatreContexts>
    </TheatreStoreProvider>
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

const SCHEDULE_QUERY = gql`
  query StageSchedule {
    channel(name: "orla") { id schedule { id segments { id startAt endAt hasReminder } } }
  }
`;

interface Segment {
  id: string;
  startAt: string;
  endAt: string;
  hasReminder: boolean;
}

function Schedule() {
  const { data } = useQuery<{ channel: { schedule: { segments: Segment[] } } }>(SCHEDULE_QUERY);
  return data?.channel.schedule.segments.map((segment, index) => (
    <View key={segment.id} style={{ gap: 8, marginBottom: 16, alignItems: 'flex-start' }}>
      <TimeInfo start={segment.startAt} end={segment.endAt} endless={index === 2} />
      <RemindMeButton segment={segment} displayName="Orla" />
    </View>
  ));
}

const EMOTE_URLS = ['25', '354', '81248', '425618', '305954156'].map((id) => makeEmoteURL(id, 2));

export default {
  ScheduleReminders: () => (
    <Service>
      <Schedule />
    </Service>
  ),
  CallInStates: () =>
    (['request', 'requested', 'join'] as const).map((state) => (
      <CollaborationMetadata key={state} channelID="900" channelDisplayName="Orla" callInState={state} />
    )),
  FollowNudgePictures: () => (
    <View style={{ gap: 12 }}>
      {FOLLOW_CALLOUT_VARIANTS.map((variant) => (
        <RecommendedFollowsCalloutGraphic key={variant} variant={variant} emoteUrls={EMOTE_URLS} />
      ))}
    </View>
  ),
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
