import { useQuery } from '@apollo/client/react';
import { useControllerState } from '#app/platform';
import { adState } from '#app/player';
import { isCurrentChannelActiveInSharedChat, SHARED_CHAT_SESSION_QUERY } from '#app/pubsub';
import { NATIVE_CHANNEL_LIVE_QUERY, useChannel, useTheatreSelector } from '#app/theatre-session';
import { ChatColumnHeader } from './column-header';
import { useColumnChatButtons } from './use-column-chat-buttons';

const isAdPlaying = () => adState.getState().playing;

function ChatLabel() {
  const channelID = useChannel().id ?? '';
  const { data } = useQuery(SHARED_CHAT_SESSION_QUERY, { variables: { channelID }, skip: channelID === '' });
  return <ChatColumnHeader sharedChat={isCurrentChannelActiveInSharedChat(data, channelID)} />;
}

const CHAT_LABEL = <ChatLabel />;

function useColumnSlots() {
  // The theatre has already requested the channel.
  const { data } = useQuery(NATIVE_CHANNEL_LIVE_QUERY, {
    variables: { login: useChannel().login },
    fetchPolicy: 'cache-only',
  });
  return useColumnChatButtons({
    eligible: true,
    channel: data?.channel,
    controlsVisible: useTheatreSelector((state) => state.controlsVisible),
    adPlaying: useControllerState(adState, isAdPlaying),
    chatLabel: CHAT_LABEL,
  });
}

/** The header of the chat column. The stage mounts it only while there is a column. */
export const ColumnChatHeaderSlot = () => useColumnSlots().chatHeader;

/** The buttons over the video beside the column. The cover of an ended stream stays free of them. */
export function ColumnChatOverlaySlot() {
  const { videoOverlay } = useColumnSlots();
  return useChannel().isLive ? videoOverlay : null;
}
