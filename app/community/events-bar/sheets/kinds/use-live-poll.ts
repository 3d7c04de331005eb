/*
 * Combines a poll's pushed updates with the queried record, which adds the viewer's own standing.
 * A synthetic poll with the given id replaces the pushed source and skips both queries.
 */
import { useQuery } from '@apollo/client/react';
import { useState } from 'react';
import { type ChannelPollEvent, GET_VIEWABLE_POLL_QUERY } from '#app/pubsub';
import { useChannel } from '#app/theatre-session';
import {
  CHANNEL_POLL_GET_USER_STATUS_QUERY,
  channelPollEventToPayload,
  mergeViewablePollIntoLivePayload,
  viewablePollToPayload,
} from '../../../highlights/poll/model';
import { useSyntheticPoll } from '../../../kernel';
import type { EventSheetSession } from '../contract';

/** One poll with the viewer's standing in it. Pass `onPollUpdate` to a `ChannelPollService` to keep it current. */
export function useLivePoll(pollID: string, { channelId, channelLogin }: EventSheetSession) {
  const viewerID = useChannel().viewer.id;
  const synthetic = useSyntheticPoll(pollID);
  const isLocal = synthetic !== undefined;
  const [pushed, setPushed] = useState<ChannelPollEvent>();
  const variables = { channelID: channelId };
  const { data, loading } = useQuery(GET_VIEWABLE_POLL_QUERY, {
    variables,
    fetchPolicy: 'cache-and-network',
    skip: isLocal,
  });
  const status = useQuery(CHANNEL_POLL_GET_USER_STATUS_QUERY, { variables, skip: isLocal || !viewerID });

  // These facts about the viewer go into both payloads, so the two agree when merged.
  const extras = {
    channelLogin,
    isBroadcaster: viewerID === channelId,
    isChatBanned: status.data?.channel?.self?.banStatus?.isPermanent === true,
  };
  const record = data?.user?.viewablePoll;
  // The query asks for the channel's viewable poll, which may be another one than the sheet shows;
  // that record is then ignored.
  const queried = record?.id === pollID ? viewablePollToPayload(record, viewerID, channelId, extras) : null;
  const event = synthetic ?? pushed;
  const live = event && channelPollEventToPayload(event, viewerID, channelId, extras);
  // With both sources they are merged, with one it is used alone, and with neither the poll is
  // null.
  return {
    poll: live && queried ? mergeViewablePollIntoLivePayload(live, queried) : (live ?? queried),
    isLocal,
    isLoading: loading,
    // The service reports polls for the whole channel, so updates for other ids are dropped here.
    onPollUpdate: (update: ChannelPollEvent) => void (update.pollID === pollID && setPushed(update)),
  };
}
