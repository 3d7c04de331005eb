import { useQuery } from '@apollo/client/react';
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import {
  type CalloutEvent,
  ChatPrivateCallout,
  creatorAnniversariesCalloutID,
  PrivateCalloutClickType,
  PrivateCalloutType,
  pushCallout,
  useCalloutRuntime,
} from '#app/callouts';
import type { InlinePrivateCalloutLine as InlineCalloutEcho } from '#app/chat';
import { CoreImage, useTheme } from '#app/components';
import { graphql } from '#app/graphql';
import { isRecord, useLatestRef, useMaybeFlagBoolean, type ViewerId } from '#app/platform';
import { createViewerStorageKey, useViewerStorage } from '#app/storage';
import { useChannel } from '#app/theatre-session';
import { useCalloutChatBridge } from '../bridge';
import {
  celebrationEmoteURL,
  creatorAnniversariesCalloutTitle,
  creatorAnniversariesChatMessage,
  isKnownCelebration,
} from './celebration-texts';
import { type CalloutBodyProps, type EchoContext, echoBase, sharedMessages } from './kind';

const STREAM_EVENTS_FLAG = 'stream-events-QV-gate';
const CREATOR_ANNIVERSARIES_TIMEOUT_SECONDS = 15;
const TEST_ID = 'creator-anniversaries-callout';

/** The id of the celebration that was last offered, by channel id. */
const streamEventsLastViewedCelebrations = createViewerStorageKey<Readonly<Record<string, string>>>(
  'streamEventsLastViewedCelebrations',
  {},
  (value) => isRecord(value) && Object.values(value).every((id) => typeof id === 'string'),
);

const STREAM_EVENTS_ACTIVE_CELEBRATION_QUERY = graphql(`
  query StreamEventsActiveCelebration($channelID: ID!) {
    channel(id: $channelID) {
      id
      activeStreamEventCelebration {
        __typename
        id
      }
    }
  }
`);

/** Offers each of a creator's celebrations to a viewer once. */
export function useCreatorAnniversariesService({
  channelID,
  currentUserID,
}: {
  channelID: string | undefined;
  currentUserID: ViewerId;
}): void {
  const skip = !useMaybeFlagBoolean(STREAM_EVENTS_FLAG, false) || !channelID || !currentUserID;
  const { data } = useQuery(STREAM_EVENTS_ACTIVE_CELEBRATION_QUERY, {
    variables: { channelID: channelID ?? '' },
    // A celebration can have begun since the last visit.
    fetchPolicy: 'cache-and-network',
    skip,
  });
  const celebration = skip ? null : data?.channel?.activeStreamEventCelebration;
  const { value, isHydrated, changeValue } = useViewerStorage(streamEventsLastViewedCelebrations);
  const viewed = useLatestRef(value);
  useEffect(() => {
    if (!channelID || !celebration || !isHydrated) return;
    const { id, __typename: celebrationType } = celebration;
    // An unknown type isn't remembered either: a later version of the app may know it.
    if (viewed.current[channelID] === id || !isKnownCelebration(celebrationType)) return;
    pushCallout({
      key: creatorAnniversariesCalloutID(id),
      event: { type: 'creator-anniversaries', id, celebrationType },
    });
    changeValue((before) => ({ ...before, [channelID]: id }));
  }, [channelID, celebration, isHydrated, changeValue, viewed]);
}

export function creatorAnniversariesInlineEcho(
  { celebrationType }: CalloutEvent<'creator-anniversaries'>,
  context: EchoContext,
): InlineCalloutEcho {
  const { intl, channel } = context;
  const streamerName = channel.displayName || channel.login;
  return {
    ...echoBase(context),
    title: creatorAnniversariesCalloutTitle(intl, celebrationType, streamerName) ?? '',
    iconUrl: celebrationEmoteURL(context.theme),
    cta: intl.formatMessage(sharedMessages.share),
    ctaChatMessage: creatorAnniversariesChatMessage(intl, celebrationType, streamerName),
    privateSID: context.runtime.sid,
    trackingType: PrivateCalloutType.CreatorAnniversaries,
  };
}

const styles = StyleSheet.create({ icon: { width: 32, height: 32 } });

export function CreatorAnniversariesCallout({
  event,
  act,
  onClose,
  onTimeout,
}: CalloutBodyProps<'creator-anniversaries'>) {
  const intl = useIntl();
  const theme = useTheme().name;
  const bridge = useCalloutChatBridge();
  const line = creatorAnniversariesInlineEcho(event, {
    intl,
    theme,
    channel: useChannel(),
    runtime: useCalloutRuntime(),
  });
  const share = () => bridge.openCreatorAnniversariesShare(line, event);
  return (
    <ChatPrivateCallout
      title={line.title}
      icon={
        <CoreImage
          src={celebrationEmoteURL(theme)}
          alt=""
          resizeMode="contain"
          style={styles.icon}
          testID={`${TEST_ID}-icon`}
        />
      }
      primaryAction={{
        label: intl.formatMessage(sharedMessages.share),
        onPress: () => act(share, PrivateCalloutClickType.CreatorAnniversaries),
      }}
      onClose={onClose}
      progressBar={{ durationSeconds: CREATOR_ANNIVERSARIES_TIMEOUT_SECONDS, onTimeout }}
      overlay
      testID={TEST_ID}
    />
  );
}
