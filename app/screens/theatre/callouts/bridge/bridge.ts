import {
  type CalloutEvent,
  calloutEventIDFor,
  clearInlineCalloutCtaConsumed,
  PrivateCalloutClickType,
  PrivateCalloutContext,
  pushCallout,
  type TrackedCallout,
  trackPrivateCalloutClick,
  trackPrivateCalloutMessageSend,
} from '#app/callouts';
import type { InlinePrivateCalloutLine as InlineCalloutEcho } from '#app/chat';
import { type CalloutReopen, openChatLink, toWebAddress } from '#app/chat-lines';
import { type AnalyticsClient, getUniqueID } from '#app/platform';
import type { Channel, ChatHandle } from '#app/theatre-session';
import { createCreatorAnniversariesShare, createWatchStreakShare } from '../../chat/trays/shares';
import { type ServerAction, watchStreakShareOf } from './watch-streak';

const MAX_RECENT_CALLOUTS = 50;

/** What the bridge needs of the theatre. */
export interface CalloutHost {
  channel: Pick<Channel, 'id' | 'login'>;
  track: AnalyticsClient['track'];
  pushLine(line: InlineCalloutEcho): void;
  /** Calls into the composer, after bringing the chat back if it is put away. */
  withComposer(run: (chat: ChatHandle) => void): void;
}

type Chest = CalloutEvent<'zelvane-rewards' | 'emote-levels-prompt'>;

export const chatInputTextOf = (action: ServerAction): string | undefined =>
  action.modalId === 'CHAT_INPUT' ? action.postActionContent : undefined;

/** Joins callouts and chat: posts echoes, reopens chests from them, and runs the buttons of both. */
export function createCalloutChatBridge(getHost: () => CalloutHost | null) {
  /** Chests that can be reopened, oldest first. */
  const recent = new Map<string, Chest>();
  /** The emote chests with a line in the present chat. */
  const echoedEmoteChests = new Set<string>();
  let presentChat: string | undefined;
  /** The analytics event id behind each celebration's echo, by the echo's sid. */
  const eventIds = new Map<string, string | undefined>();

  function remember(chest: Chest): void {
    recent.delete(chest.id);
    const [oldest] = recent.keys();
    if (recent.size >= MAX_RECENT_CALLOUTS && oldest !== undefined) {
      recent.delete(oldest);
      echoedEmoteChests.delete(oldest);
    }
    recent.set(chest.id, chest);
  }

  /** Names the chat that lines go to. Another one has none of the earlier lines. */
  function enterChat(key: string): void {
    if (key !== presentChat) echoedEmoteChests.clear();
    presentChat = key;
  }

  function echo(event: CalloutEvent, line: InlineCalloutEcho): void {
    if (event.type === 'creator-anniversaries') eventIds.set(line.privateSID, calloutEventIDFor(event));
    if (event.type === 'zelvane-rewards') remember(event);
    if (event.type === 'emote-levels-prompt') {
      remember(event);
      clearInlineCalloutCtaConsumed(event.id);
      // An emote chest gets only one line in chat, however often its callout closes.
      if (echoedEmoteChests.has(event.id)) return;
      echoedEmoteChests.add(event.id);
    }
    getHost()?.pushLine(line);
  }

  function reopen(calloutId: string): boolean {
    const chest = recent.get(calloutId);
    if (!chest) return false;
    recent.delete(calloutId);
    const key = `${calloutId}-reopened`;
    pushCallout(
      chest.type === 'zelvane-rewards'
        ? { key, event: { ...chest, skipPrompt: true }, jumpQueue: true }
        : { key: `${key}-${getUniqueID()}`, event: chest, jumpQueue: true },
    );
    return true;
  }

  function runAction(action: ServerAction, serverType: string): void {
    const text = chatInputTextOf(action);
    const streak = watchStreakShareOf(action, serverType);
    if (action.url) {
      // The address comes from a push message: open web pages only.
      const address = toWebAddress(action.url);
      if (address) openChatLink(address);
    } else if (text) getHost()?.withComposer((chat) => chat.insertText(text));
    else if (streak) getHost()?.withComposer((chat) => chat.openMessageTray(createWatchStreakShare(streak)));
  }

  const trackedOf = (
    { channel }: CalloutHost,
    line: InlineCalloutEcho,
    uiContext: PrivateCalloutContext,
    eventID: string | undefined,
  ): TrackedCallout => ({
    channelID: channel.id,
    channelLogin: channel.login,
    calloutType: line.trackingType,
    eventID,
    privateCalloutSID: line.privateSID,
    uiContext,
  });

  /** A share that was opened from the card and is dismissed leaves its echo, so that the offer isn't lost. */
  function openCreatorAnniversariesShare(line: InlineCalloutEcho, card?: CalloutEvent): void {
    const host = getHost();
    const chatMessage = line.ctaChatMessage;
    if (!host || !chatMessage) return;
    const tracked = card
      ? trackedOf(host, line, PrivateCalloutContext.PrivateCallout, calloutEventIDFor(card))
      : trackedOf(host, line, PrivateCalloutContext.Chat, eventIds.get(line.privateSID));
    const share = createCreatorAnniversariesShare({
      chatMessage,
      iconUrl: line.iconUrl,
      onDismiss: () => card && echo(card, line),
      onSent(text) {
        if (!tracked.channelID || !tracked.eventID) return;
        trackPrivateCalloutMessageSend(host.track, {
          ...tracked,
          usedPrompt: text.trim() === chatMessage.trim(),
        });
      },
    });
    host.withComposer((chat) => chat.openMessageTray(share));
  }

  function trackEchoClick(
    line: InlineCalloutEcho,
    clickType: PrivateCalloutClickType,
    eventID?: string,
  ): void {
    const host = getHost();
    if (host)
      trackPrivateCalloutClick(
        host.track,
        trackedOf(host, line, PrivateCalloutContext.Chat, eventID),
        clickType,
      );
  }

  const calloutReopenValue: CalloutReopen = {
    reopen,
    shareFromEcho(line) {
      trackEchoClick(line, PrivateCalloutClickType.CreatorAnniversaries, eventIds.get(line.privateSID));
      openCreatorAnniversariesShare(line);
    },
    runEchoAction(line) {
      const action = {
        url: line.ctaUrl,
        modalId: line.ctaModalId,
        postActionContent: line.ctaPostActionContent,
      };
      // A generic echo's sid is its event's id.
      if (watchStreakShareOf(action, line.trackingType))
        trackEchoClick(line, PrivateCalloutClickType.Share, line.privateSID);
      runAction(action, line.trackingType);
    },
  };
  const withComposer: CalloutHost['withComposer'] = (run) => getHost()?.withComposer(run);
  return { enterChat, echo, runAction, openCreatorAnniversariesShare, withComposer, calloutReopenValue };
}

export type CalloutChatBridge = ReturnType<typeof createCalloutChatBridge>;
