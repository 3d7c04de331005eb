import { type FactQuery, type ReadResult, useFact } from '#app/platform';
import type { PubsubMessage } from '../core';
import { type PubsubListenerOptions, usePubsubListener } from './listener';

interface PushedFact<Message, Answer extends ReadResult>
  extends Pick<PubsubListenerOptions<Message>, 'topic' | 'jitterUpToMaxMS'> {
  /** Brings the held answer up to date with a message, or calls `reread` if the message doesn't say enough. */
  fold(message: Message, reread: () => void): void;
  query: FactQuery<Answer>;
  /** Takes the answer to a reread, once no message has overtaken it. */
  onReread?(answer: Answer): void;
}

/**
 * Keeps a fact of the service current: folds the topic's messages into the answer that the caller has queried, and reads
 * the fact again after a gap in the connection, which may have hidden some. A failed read is repeated until the answer is
 * known.
 */
export function usePushedFact<Message extends PubsubMessage, Answer extends ReadResult>({
  fold,
  query,
  onReread,
  ...options
}: PushedFact<Message, Answer>): void {
  const { overtake, reread } = useFact({ name: options.topic ?? null, query, onReread });
  usePubsubListener<Message>({
    ...options,
    onMessage(message) {
      overtake();
      fold(message, reread);
    },
    onResubscribed: reread,
  });
}
