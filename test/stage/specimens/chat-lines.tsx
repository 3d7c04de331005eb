/*
 * Renders chat from sample data: message lines of every sample kind, link and emote cards, a reply
 * thread and a long mixed transcript. Transcript supplies the contexts that lines read, such as
 * host, display settings, shared chat and cheermotes, while Cards and Thread set up just what they
 * need. GraphQL goes to a test client that is given fixed answers, and host actions either do
 * nothing or answer at once.
 */
import { ApolloProvider } from '@apollo/client/react';
import { useState } from 'react';
import { View } from 'react-native';
import type { ChatEvent, Cheermote } from '#app/chat';
import {
  ChatCheermoteProvider,
  ChatDisplaySettingsProvider,
  ChatLine,
  type ChatLineHost,
  ChatLineHostContext,
  ChatLinkCard,
  ChatRowHorizontalPaddingProvider,
  EmoteCard,
  SharedChatProvider,
  ThreadView,
} from '#app/chat-lines';
import { CoreText, Layout } from '#app/components';
import { mixedLines, sampleBadges, sampleLines } from '../../../app/chat-lines/testing/sample-lines';
import { createTestGraphQLClient } from '../../kit/graphql';
import type { Specimens } from '../specimen';

/**
 * For 100 zibs this gives /actions/cheer/dark/animated/100/2.gif.
 */
const gem = (zibs: number) => `/actions/cheer/dark/animated/${zibs}/2.gif`;
/**
 * Tiers run from the highest threshold to the lowest. A lookup that takes the first tier not above
 * the amount would pick 1000 for 1200 zibs, so keep the order when adding one.
 */
const cheer: Cheermote = {
  prefix: 'Cheer',
  type: 'DEFAULT',
  tiers: [
    [5000, '#0099fe'],
    [1000, '#1db2a5'],
    [100, '#9c3ee8'],
    [1, '#979797'],
  ].map(([zibs, color]) => {
    // One picture serves dark, light, animated and static alike, so these specimens can't show a
    // mix-up between the four.
    const url = gem(zibs as number);
    return {
      zibs: zibs as number,
      color: color as string,
      imageURLDark: url,
      imageURLLight: url,
      imageURLDarkStatic: url,
      imageURLLightStatic: url,
    };
  }),
};
/**
 * The key is in lower case although the prefix is "Cheer".
 */
const cheers = new Map([['cheer', cheer]]);

const display = {
  emoteAnimationsEnabled: true,
  gifAnimationsEnabled: true,
  showsGifs: true,
  useHighContrastColors: true,
};

/**
 * The map key repeats the id inside the entry. The current channel, 1, matches the host's
 * channelId, so Juniper's 901 counts as another channel.
 */
const neighbours = {
  sharedChatDataByChannelID: new Map([
    [
      '901',
      { id: '901', login: 'juniper', displayName: 'Juniper', profileImageURL: '/images/avatar/juniper.svg' },
    ],
  ]),
  viewerCanSeeIdentifiers: true,
  currentChannelID: '1',
};

const press = () => {};
/**
 * Stands for the screen around the chat. The viewer is a moderator here, so lines can offer
 * moderator actions.
 */
const host: ChatLineHost = {
  channelId: '1',
  channelLogin: 'orla',
  channelPrimaryColorHex: 'FF69B4',
  isCurrentUserModerator: true,
  currentUserDisplayName: 'Viewer',
  // Closes in the same call, so a line never stays in its menu-open state.
  openMessageMenu: (_, { onClose }) => onClose(),
  openThread() {},
  openURL() {},
  revealBlockedUser() {},
  // Reports success synchronously; the pending state between press and answer is not visible here.
  allowHeldMessage: (_, done) => done(true),
  denyHeldMessage: (_, done) => done(true),
  sendHeldMessageFeedback() {},
  // Any id other than rw1 gets the second title, so an unknown reward still has a name.
  rewardTitleOf: (id) => (id === 'rw1' ? 'Hydrate!' : 'Choose the next song'),
};

const extensions = new Set(['ext/1.0']);

/**
 * Owner of both the emote and the video below. Null follower and subscriptionBenefit describe a
 * viewer who neither follows nor subscribes.
 */
const ORLA = {
  __typename: 'User',
  id: '1',
  login: 'orla',
  displayName: 'Orla',
  profileImageURL: '/images/avatar/orla.svg',
  stream: { __typename: 'Stream', id: '1', type: 'live' },
  self: { __typename: 'UserSelfConnection', follower: null, subscriptionBenefit: null },
  subscriptionProducts: [],
  channel: null,
};
/**
 * Data for the emote card and the video card. Emote 33 must match the emoteID that Cards passes,
 * and video 2 its videoID. The clip card has no entry here.
 */
const answers = {
  ChatEmoteCard: {
    emote: {
      __typename: 'Emote',
      id: '33',
      setID: '1',
      token: 'orlaPogglet',
      type: 'SUBSCRIPTIONS',
      subscriptionTier: 'TIER_1',
      owner: ORLA,
      subscriptionSummaries: [
        {
          __typename: 'EmoteSubscriptionSummary',
          tier: 'TIER_1',
          emotes: ['25', '26', '27', '35'].map((id) => ({
            __typename: 'Emote',
            id,
            token: `orla${id}`,
            subscriptionTier: 'TIER_1',
          })),
          self: null,
        },
      ],
      zibsBadgeTierSummary: null,
    },
  },
  VideoChatCardVideo: {
    video: {
      __typename: 'Video',
      id: '2',
      title: 'Night race: 40 laps on one set of tyres',
      previewThumbnailURL: '/images/preview/orla.svg',
      publishedAt: '2026-01-10T20:00:00Z',
      lengthSeconds: 7200,
      owner: ORLA,
    },
  },
};

function Cards() {
  // The initializer runs once per mount. A client created in the render body would be replaced on
  // each render, and its cache with it.
  const [client] = useState(() => createTestGraphQLClient(answers).client);
  const tappedEmote = {
    emoteID: '33',
    chatChannel: 'orla',
    chatChannelID: '900',
    referrerUserID: '501',
    msgID: 'm1',
  };
  // Each action of the emote card gets the same empty function, so a press leaves the stage as it
  // is.
  const handlers = { subscribe: press, follow: press, report_emote: press, channel_name_click: press };
  return (
    <ApolloProvider client={client}>
      <Layout gap="s0200">
        <ChatLinkCard link={{ kind: 'video', videoID: '2' }} onOpen={press} />
        <ChatLinkCard link={{ kind: 'clip', slug: 'loading' }} />
        <EmoteCard context={tappedEmote} token="Pogglet" handlers={handlers} />
      </Layout>
    </ApolloProvider>
  );
}

function Thread() {
  // Needs at least three chat samples: the cast hides a shorter list from the type checker, and
  // reading other.id would then throw. The first is the parent and the next two are its replies;
  // the last one is both highlighted and the target of the reply.
  const [op, reply, other] = sampleLines.chat as [ChatEvent, ChatEvent, ChatEvent];
  const renderLine = (line: ChatEvent) => <ChatLine line={line} badgeRegistry={sampleBadges} />;
  return (
    <ChatDisplaySettingsProvider value={display}>
      <View style={{ height: 360 }}>
        <ThreadView
          parent={op}
          replies={[reply, other]}
          highlightMessageId={other.id}
          replyingToMessageId={other.id}
          retargetDisplayName="Mira"
          retargetUserLogin="mira"
          onRetargetToOp={press}
          threadId={op.id}
          onCloseTracked={press}
          onClose={press}
          onScroll={press}
          renderLine={renderLine}
        />
      </View>
    </ChatDisplaySettingsProvider>
  );
}

/**
 * Without inline the reply context goes above the line. Line ids must be unique within one
 * transcript, since they serve as keys.
 */
function Transcript({ lines, inline }: { lines: readonly ChatEvent[]; inline?: boolean }) {
  const [client] = useState(() => createTestGraphQLClient().client);
  return (
    <ApolloProvider client={client}>
      <ChatLineHostContext value={host}>
        <ChatDisplaySettingsProvider value={display}>
          <SharedChatProvider value={neighbours}>
            <ChatCheermoteProvider value={cheers}>
              <ChatRowHorizontalPaddingProvider value={12}>
                <Layout background="backgroundChat">
                  {lines.map((line) => (
                    <ChatLine
                      key={line.id}
                      line={line}
                      badgeRegistry={sampleBadges}
                      installedExtensionKeys={extensions}
                      currentUserLogin="viewer"
                      replyContextPlacement={inline ? 'inline' : 'above'}
                      onPressUsername={press}
                      onPressEmote={press}
                    />
                  ))}
                </Layout>
              </ChatRowHorizontalPaddingProvider>
            </ChatCheermoteProvider>
          </SharedChatProvider>
        </ChatDisplaySettingsProvider>
      </ChatLineHostContext>
    </ApolloProvider>
  );
}

export default {
  ChatMessages: () => <Transcript lines={sampleLines.chat} />,
  // Leaves out "chat", which ChatMessages already shows. Each remaining kind gets a caption and a
  // transcript of its own, and therefore its own client and cache.
  ChatEveryKind: () => (
    <View>
      {Object.entries(sampleLines as Record<string, ChatEvent[]>)
        .filter(([kind]) => kind !== 'chat')
        .map(([kind, lines]) => (
          <View key={kind}>
            <CoreText type="caption" color="alt-2">
              {kind}
            </CoreText>
            <Transcript lines={lines} />
          </View>
        ))}
    </View>
  ),
  ChatCards: () => <Cards />,
  ChatThread: () => <Thread />,
  // A long list of 90, mapped in one go without virtualization, so every line is mounted.
  ChatTranscript: () => <Transcript lines={mixedLines(90)} />,
} satisfies Specimens;
