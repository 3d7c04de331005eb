import { type RefObject, useCallback, useEffect, useRef } from 'react';
import { clock, noop, rereadUntilCurrent, useLatestRef } from '#app/platform';
import { eventsOf, type FactTopic, type PushTopic, type TopicId, videoPlayback } from '../topics';
import { usePubsubOptional } from './context';
import { usePubsubTopicOptional, usePubsubTopicResubscribed, useTopicMessages } from './topic-hooks';

export interface FactReader {
  /**
   * Reads the fact from the service again. Readers with the same function cause one call. If its promise rejects, the
   * held answer stays.
   */
  reread(): unknown;
  /**
   * The channel whose next stream makes the answer old, for what is counted by stream. Null for what outlives a stream.
   */
  newStreamOf: TopicId;
}

export interface PushedFact<T> extends FactReader {
  /** Brings the held answer up to date with a message. */
  fold(message: T): void;
  /**
   * Whether the caller's own query is loading. If a message overtakes its first response, the fact is read again: the
   * response may undo what the message said.
   */
  isLoading?: boolean;
}

/** How long rereads gather, so that those of one reconnect share a request. */
const GATHER_MS = 150;

interface DueReader extends FactReader {
  /** How many messages it has folded in. */
  messageCount?: RefObject<number>;
}

const due = new Set<RefObject<DueReader>>();

function rereadDue(): void {
  const readers = [...due].map(({ current }) => current);
  due.clear();
  for (const reread of new Set(readers.map((reader) => reader.reread))) {
    const sharing = readers.filter((reader) => reader.reread === reread);
    const countMessages = () =>
      sharing.reduce((sum, { messageCount }) => sum + (messageCount?.current ?? 0), 0);
    rereadUntilCurrent(reread, countMessages).catch(noop);
  }
}

function planReread(reader: RefObject<DueReader>): void {
  if (due.size === 0) clock().setTimeout(rereadDue, GATHER_MS);
  due.add(reader);
}

/**
 * Keeps a fact of the service current: folds the topic's messages into the answer that the caller has queried, and
 * calls `reread` whenever messages may have been missed. That is after a gap in the topic, when a hidden view shows
 * again, and when a stream of `newStreamOf` begins. Returns a function for any other reason to read again.
 */
export function usePushedFact<T>(
  topic: FactTopic<T>,
  { fold, isLoading = false, ...reader }: PushedFact<T>,
): () => void {
  const messageCount = useRef(0);
  // Set once the topic's first response has arrived. The later ones are those of rereads, which mind messages themselves.
  const answeredTopic = useRef<string | null>(null);
  const isOvertaken = useRef(false);
  useTopicMessages(usePubsubOptional(), topic, (message) => {
    messageCount.current++;
    if (isLoading && answeredTopic.current !== topic.topic) isOvertaken.current = true;
    fold(message);
  });
  const reread = useReread(topic, { ...reader, messageCount });
  useEffect(() => {
    if (isLoading) return;
    answeredTopic.current = topic.topic;
    if (isOvertaken.current) reread();
    isOvertaken.current = false;
  }, [isLoading, topic.topic, reread]);
  return reread;
}

/** The half of `usePushedFact` that reads again, for a fact whose messages are folded in elsewhere. */
export function useReread({ topic }: Pick<PushTopic<unknown>, 'topic'>, reader: DueReader): () => void {
  const isActive = topic !== null;
  const latest = useLatestRef({ ...reader, isActive });
  const reread = useCallback(() => {
    if (latest.current.isActive) planReread(latest);
  }, [latest]);
  usePubsubTopicResubscribed({ topic }, reread);
  usePubsubTopicOptional(eventsOf(videoPlayback(isActive && reader.newStreamOf)), ({ type }) => {
    if (type === 'stream-up') reread();
  });
  // A hidden `Activity` keeps its state, but its effects end: it hears no messages, and sends no query when it shows
  // again.
  const hasShown = useRef(false);
  useEffect(() => {
    if (hasShown.current) reread();
    hasShown.current = true;
    return () => void due.delete(latest);
  }, [reread, latest]);
  return reread;
}
