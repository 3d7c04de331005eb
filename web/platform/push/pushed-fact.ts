import { useRef } from 'react';
import { noop, rereadUntilCurrent } from '#app/platform';
import type { PubsubMessage } from '../core';
import { type PubsubListenerOptions, usePubsubListener } from './listener';

interface PushedFact<Message> extends Pick<PubsubListenerOptions<Message>, 'topic' | 'jitterUpToMaxMS'> {
  /** Brings the held answer up to date with a message. */
  fold(message: Message): void;
  /** Reads the fact from the service again. If its promise rejects, the held answer stays. */
  reread(): unknown;
}

/**
 * Keeps a fact of the service current: folds the topic's messages into the answer that the caller has queried, and
 * calls `reread` after a gap in the connection, which may have hidden some.
 */
export function usePushedFact<Message extends PubsubMessage>({
  fold,
  reread,
  ...options
}: PushedFact<Message>): void {
  const messageCount = useRef(0);
  usePubsubListener<Message>({
    ...options,
    onMessage(message) {
      messageCount.current++;
      fold(message);
    },
    onResubscribed: () => void rereadUntilCurrent(reread, () => messageCount.current).catch(noop),
  });
}
