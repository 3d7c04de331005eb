import { useEffect, useMemo } from 'react';
import type { ChatStore } from '#app/chat';
import { makeExtensionMessageLine } from '#app/chat-lines';
import { restrictedLineOf, useLowTrustUsersPubsub } from '#app/moderation/low-trust';
import { clock, toServiceTime, type ViewerId } from '#app/platform';
import {
  eventsOf,
  extensionChatMessages,
  shoutout,
  usePubsubTopicOptional,
  vodederMessageStatus,
  vodederQueue,
} from '#app/pubsub';
import { createHeldMessageLines, showOwnMessageStatus } from './held-messages';
import { useModerationFeed } from './moderation-feed';
import { useSynthesizedRewardNotices } from './reward-notices';
import { useSharedChatLines } from './shared-chat-lines';

export interface ChatEventBridgeOptions {
  chatStore: ChatStore;
  channelID: string | undefined;
  channelLogin: string;
  currentUserID?: ViewerId;
  isModerator?: boolean;
  /** Whether the viewer is banned. They then get no shout-outs, extension messages or redemptions. */
  viewerBannedInChannel?: boolean;
  /** Returns false to drop a shout-out. */
  admitShoutoutNotice?(): boolean;
}

/** Turns a channel's push messages into chat lines. */
export function useChatEventBridge(options: ChatEventBridgeOptions): void {
  const { chatStore, channelID, currentUserID, isModerator = false, viewerBannedInChannel } = options;
  const channel = options.channelLogin.toLowerCase();
  const openChannelID = viewerBannedInChannel ? undefined : channelID;
  const moderatorID = isModerator && currentUserID;

  usePubsubTopicOptional(shoutout(openChannelID), ({ data }) => {
    if (options.admitShoutoutNotice?.() === false) return;
    chatStore.getState().pushLine({
      type: 'shoutout',
      id: data.shoutoutID,
      vmxSentTs: toServiceTime(clock().now()),
      channel,
      targetChannelLogin: data.targetLogin,
      targetChannelDisplayName: data.targetUserDisplayName,
      targetUserId: data.targetUserID,
      ...(data.targetUserPrimaryColorHex && { targetChannelPrimaryColorHex: data.targetUserPrimaryColorHex }),
    });
  });
  usePubsubTopicOptional(extensionChatMessages(openChannelID), (message) =>
    chatStore.getState().pushLine(makeExtensionMessageLine(channel, message)),
  );
  useSynthesizedRewardNotices(chatStore, openChannelID, channel);
  useSharedChatLines(chatStore, channelID, channel);
  useModerationFeed(chatStore, channelID, moderatorID);
  useLowTrustUsersPubsub({
    channelID,
    currentUserID,
    isModerator,
    onNewMessage(event) {
      const line = restrictedLineOf(event, channel);
      if (line) chatStore.getState().pushRestrictedLowTrust(line);
    },
  });

  const held = useMemo(() => createHeldMessageLines(chatStore, channel), [chatStore, channel]);
  useEffect(() => held.start(), [held]);
  // A held message whose decision is missed leaves with its hold.
  usePubsubTopicOptional(eventsOf(vodederQueue(moderatorID, channelID)), held.onCaughtMessage);
  usePubsubTopicOptional(vodederMessageStatus(currentUserID, channelID), (update) =>
    showOwnMessageStatus(chatStore, channel, update),
  );
}

export function ChatEventBridgeMount(options: ChatEventBridgeOptions): null {
  useChatEventBridge(options);
  return null;
}
