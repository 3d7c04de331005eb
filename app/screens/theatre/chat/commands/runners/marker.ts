/*
 * Adds a stream marker to the channel's live stream. The handler first fetches the current stream,
 * whose id the mutation needs and whose start time dates the notice. It then creates the marker
 * with the shortened description. The outcome is worded as a refusal, as unconfirmed or as a
 * success, the last with the time and description where there are any.
 */
import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { defineMessages, formatDigitalDuration } from '#app/components';
import { graphql } from '#app/graphql';
import { ofCode } from '#app/moderation/operations';
import { clock, outcomeOfRequest, toPhoneTime } from '#app/platform';

/**
 * Counted in UTF-16 units, as `slice` does, so an emoji can take two or more.
 */
const MAX_DESCRIPTION_LENGTH = 140;

/**
 * Despite its name it reads no markers, only the stream's id and start.
 */
export const CHAT_COMMAND_VIDEO_MARKERS_QUERY = graphql(`
  query ChatCommand_VideoMarkers($channelLogin: String!) {
    user(login: $channelLogin) {
      id
      stream {
        id
        createdAt
      }
    }
  }
`);

export const CHAT_COMMAND_CREATE_VIDEO_BOOKMARK_MUTATION = graphql(`
  mutation ChatCommand_CreateVideoBookmark($input: CreateVideoBookmarkInput!) {
    createVideoBookmark(input: $input) {
      videoBookmark {
        id
      }
      error {
        code
      }
    }
  }
`);

const messages = defineMessages({
  added: { id: 'MarkerCommand.added', defaultMessage: 'Successfully added a stream marker' },
  addedAt: { id: 'MarkerCommand.addedAt', defaultMessage: 'Successfully added a stream marker at {time}' },
  described: { id: 'MarkerCommand.described', defaultMessage: '{added}: "{description}"' },
  offline: {
    id: 'MarkerCommand.offline',
    defaultMessage:
      'You can only add stream markers during live streams. Try again when the channel is live streaming.',
  },
  recorded: {
    id: 'MarkerCommand.recorded',
    defaultMessage:
      'You can only add stream markers during live streams. Try again when the channel is live streaming and not running a Premiere or Rerun.',
  },
  noArchive: {
    id: 'MarkerCommand.noArchive',
    defaultMessage:
      'Past Broadcast storage must be enabled in order to add stream markers. Enable via Channel Settings and try again.',
  },
  unauthorized: {
    id: 'MarkerCommand.unauthorized',
    defaultMessage: "You don''t have permission to create stream markers for this channel.",
  },
  notConfirmed: {
    id: 'MarkerCommand.notConfirmed',
    defaultMessage: 'Your stream marker may have been added, but we got no confirmation.',
  },
  failed: { id: 'MarkerCommand.failed', defaultMessage: 'An unexpected error occurred. Try again.' },
});

/**
 * A premiere and a rerun share one message, which covers both.
 */
const REFUSALS = {
  ARCHIVES_DISABLED: messages.noArchive,
  BROADCAST_FORMAT_INVALID_PREMIERE: messages.recorded,
  BROADCAST_FORMAT_INVALID_RERUN: messages.recorded,
  BROADCASTER_NOT_LIVE: messages.offline,
  USER_UNAUTHORIZED: messages.unauthorized,
};

export function useMarkerCommand({ channelLogin }: { channelLogin: string }) {
  const { formatMessage, locale } = useIntl();
  const client = useApolloClient();

  // Without a start time the notice leaves the time out, rather than show a wrong one.
  function addedNotice(streamStart: string | null | undefined): string {
    if (!streamStart) return formatMessage(messages.added);
    // Both times are in milliseconds. The start goes through `toPhoneTime` because it is compared
    // with the phone's own clock. A stream that began 3,725,900 ms ago gives 3725 seconds, as part
    // of a second is dropped.
    const seconds = Math.floor((clock().now() - toPhoneTime(Date.parse(streamStart))) / 1000);
    return formatMessage(messages.addedAt, {
      time: formatDigitalDuration(locale, seconds, { alwaysShowHours: true }),
    });
  }

  async function handleMarker(typed: string): Promise<string | null> {
    // Asks the network each time: a cached stream may have ended since, and its id would be sent
    // as the broadcast to mark.
    const result = await client
      .query({
        query: CHAT_COMMAND_VIDEO_MARKERS_QUERY,
        variables: { channelLogin },
        fetchPolicy: 'network-only',
      })
      .catch(() => null);
    if (!result) return formatMessage(messages.failed);
    const stream = result.data?.user?.stream;
    // The query did succeed here, so no stream means that the channel is offline, not that
    // something went wrong.
    if (!stream?.id) return formatMessage(messages.offline);

    // Cut first and trimmed after, so that a cut just behind a space leaves none at the end. With
    // 139 letters, a space and one more letter, the cut keeps 140 characters and the trim leaves
    // 139.
    const description = typed.slice(0, MAX_DESCRIPTION_LENGTH).trim();
    const input = { broadcastID: stream.id, description, medium: 'chat', platform: 'android' };
    const outcome = await outcomeOfRequest(async () => {
      const { data } = await client.mutate({
        mutation: CHAT_COMMAND_CREATE_VIDEO_BOOKMARK_MUTATION,
        variables: { input },
      });
      return data?.createVideoBookmark;
    });
    if (outcome.status === 'declined') return null;
    // Worded apart from `failed`, which says to try again and could lead to a second marker.
    if (outcome.status === 'unknown') return formatMessage(messages.notConfirmed);
    if (outcome.status === 'refused') return formatMessage(ofCode(REFUSALS, outcome.code) ?? messages.failed);
    // Only a created marker gets this far. The time is worked out after the answer, so it includes
    // the wait for it.
    const added = addedNotice(stream.createdAt);
    // The whole first notice goes into the second, so a description follows the time:
    // 'Successfully added a stream marker: "boss fight"' when there is no time.
    return description ? formatMessage(messages.described, { added, description }) : added;
  }
  return { handleMarker };
}
