import { useQuery } from '@apollo/client/react';
import { useKeyboardUp } from '#app/components';
import { useIsAdPlaying } from '#app/player';
import { isCurrentChannelActiveInSharedChat, SHARED_CHAT_SESSION_QUERY } from '#app/pubsub';
import { useChannel, useChannelRecord, useTheatreSelector } from '#app/theatre-session';
import { useTheatreStageSize } from '../../layout';
import { ChatColumnHeader } from './column-header';
import { useColumnChatButtons } from './use-column-chat-buttons';

function ChatLabel() {
  const channelID = useChannel().id ?? '';
  const { data } = useQuery(SHARED_CHAT_SESSION_QUERY, { variables: { channelID }, skip: channelID === '' });
  return <ChatColumnHeader sharedChat={isCurrentChannelActiveInSharedChat(data, channelID)} />;
}

const CHAT_LABEL = <ChatLabel />;

/** On a lower stage, and above a keyboard, chat needs the label's room. */
const MIN_HEIGHT_WITH_LABEL = 360;

function useColumnSlots() {
  const isKeyboardUp = useKeyboardUp();
  const isLow = useTheatreStageSize().height < MIN_HEIGHT_WITH_LABEL;
  return useColumnChatButtons({
    eligible: true,
    channel: useChannelRecord(),
    controlsVisible: useTheatreSelector((state) => state.controlsVisible),
    adPlaying: useIsAdPlaying(),
    chatLabel: isKeyboardUp || isLow ? null : CHAT_LABEL,
  });
}

/** The header of the chat column. The stage mounts it only while there is a column. */
export const ColumnChatHeaderSlot = () => useColumnSlots().chatHeader;

/** The buttons over the video beside the column. The cover of an ended stream stays free of them. */
export function ColumnChatOverlaySlot() {
  const { videoOverlay } = useColumnSlots();
  return useChannel().isLive ? videoOverlay : null;
}
