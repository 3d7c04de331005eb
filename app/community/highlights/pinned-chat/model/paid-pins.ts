import { useState } from 'react';
import { clock, toPhoneTime, useDeadline, useKeyedState, usePlatformOrNull } from '#app/platform';
import { eventsOf, pinnedChat, usePubsubTopic } from '#app/pubsub';
import { earliestExpiry } from '../../../kernel';
import { useHiddenAuthors } from './hidden-authors';

const PAID_PINNED_CHAT_FLAG = 'pemmaro-paid-pinned-chat';
const MAX_PINS = 20;
const LEVELS = ['ONE', 'TWO', 'THREE', 'FOUR', 'FIVE', 'SIX', 'SEVEN', 'EIGHT'];

export interface PaidPinnedMessage {
  id: string;
  senderDisplayName: string;
  senderColor?: string;
  body: string;
  zibsAmount: number;
  /** The level that the payment reached, from 1 to 8. */
  paidLevel: number;
}

interface HeldPin extends PaidPinnedMessage {
  senderId: string;
  /** When the pin ends, in epoch milliseconds. */
  expiresAt: number | null;
}

const expiryOf = ({ ends_at }: { ends_at?: number }) => ({
  expiresAt: ends_at ? toPhoneTime(ends_at * 1000) : null,
});

/** The messages that viewers have pinned with Zibs since the caller mounted, newest first. */
export function usePaidPinnedChat(channelId: string | undefined): readonly PaidPinnedMessage[] {
  const flags = usePlatformOrNull()?.flags;
  const [isEnabled] = useState(() => flags?.getBoolean(PAID_PINNED_CHAT_FLAG, false) ?? false);
  const [pins, setPins] = useKeyedState<readonly HeldPin[]>(channelId, []);
  usePubsubTopic(eventsOf(pinnedChat(isEnabled && channelId)), (push) => {
    const { id } = push.data;
    const isOther = (pin: PaidPinnedMessage) => pin.id !== id;
    if (push.type === 'unpin-message') setPins((last) => (last.every(isOther) ? last : last.filter(isOther)));
    if (push.type === 'update-message') {
      const expiry = expiryOf(push.data);
      setPins((last) => last.map((pin) => (isOther(pin) ? pin : { ...pin, ...expiry })));
    }
    if (push.type !== 'pin-message') return;
    const { metadata, sender, content } = push.data.message;
    if (metadata?.zibsAmount === undefined) return;
    const pin = {
      id,
      senderId: sender.id,
      ...expiryOf(push.data.message),
      senderDisplayName: sender.display_name,
      ...(sender.chat_color && { senderColor: sender.chat_color }),
      body: content.text,
      zibsAmount: metadata.zibsAmount,
      paidLevel: Math.max(1, LEVELS.indexOf(metadata.level ?? '') + 1),
    };
    setPins((last) => [pin, ...last.filter(isOther)].slice(0, MAX_PINS));
  });
  // The message that takes a pin down may be missed, as by a sleeping phone.
  useDeadline(earliestExpiry(pins), () => {
    const now = clock().now();
    setPins((last) => last.filter(({ expiresAt }) => expiresAt === null || expiresAt > now));
  });
  const hiddenAuthors = useHiddenAuthors();
  return pins.filter(({ senderId }) => !hiddenAuthors.has(senderId));
}
