import { useEffect, useRef } from 'react';
import { clock, noop, runAtSharedMoment, useLatestRef } from '#app/platform';
import type { EventTopic, PushTopic } from '../topics';
import { usePubsub, usePubsubOptional } from './context';
import type { PushClient } from './push-client';
import { countRejectedPayload } from './rejected-payloads';

/** Subscribes to any topic. Callers use `usePubsubTopic` for events and `usePushedFact` for facts. */
export function useTopicMessages<T>(
  client: PushClient | null,
  { topic, parser, spreadMs }: PushTopic<T>,
  onMessage: (message: T) => void,
  onRejected?: (payload: unknown) => void,
): void {
  const latest = useLatestRef({ onMessage, onRejected });
  const receiveWaiting = useRef(noop);
  // A view that unmounts takes in what it has heard. One that turns to another channel drops it.
  useEffect(() => () => receiveWaiting.current(), []);
  useEffect(() => {
    if (!client || !topic) return;
    const receive = (payload: unknown) => {
      const message = parser(payload);
      if (message !== null) return latest.current.onMessage(message);
      countRejectedPayload(topic);
      latest.current.onRejected?.(payload);
    };
    let waiting: unknown[] = [];
    let cancel = noop;
    receiveWaiting.current = () => {
      const payloads = waiting;
      waiting = [];
      payloads.forEach(receive);
    };
    const subscription = client.getTopic(topic).messages$.subscribe((payload) => {
      if (!spreadMs) receive(payload);
      else if (waiting.push(payload) === 1) cancel = runAtSharedMoment(0, spreadMs, receiveWaiting.current);
    });
    return () => {
      cancel();
      waiting = [];
      subscription.unsubscribe();
    };
  }, [client, topic, parser, spreadMs, latest]);
}

/** Subscribes while the caller is mounted. New callbacks take over without a new subscription. */
export function usePubsubTopic<T>(
  descriptor: EventTopic<T>,
  onMessage: (message: T) => void,
  onRejected?: (payload: unknown) => void,
): void {
  useTopicMessages(usePubsub(), descriptor, onMessage, onRejected);
}

/** Like `usePubsubTopic`, for surfaces that may have no push client. */
export function usePubsubTopicOptional<T>(descriptor: EventTopic<T>, onMessage: (message: T) => void): void {
  useTopicMessages(usePubsubOptional(), descriptor, onMessage);
}

/** A topic that takes longer than this to be live has a gap before its first message. */
export const SLOW_START_MS = 5000;

/**
 * Calls back when a lost topic is live again, with the gap in milliseconds. Messages of the gap were missed,
 * so refetch. A first subscription counts only if it took longer than `slowStartMs`.
 */
export function usePubsubTopicResubscribed(
  { topic }: Pick<PushTopic<unknown>, 'topic'>,
  onResubscribed: (gapMs: number) => void,
  slowStartMs = Number.POSITIVE_INFINITY,
): void {
  const client = usePubsubOptional();
  const latest = useLatestRef(onResubscribed);
  useEffect(() => {
    if (!client || !topic) return;
    let wasLive = false;
    let lostAt: number | null = clock().now();
    const subscription = client.getTopic(topic).status$?.subscribe((status) => {
      const now = clock().now();
      if (status !== 'subscribed') {
        lostAt ??= now;
        return;
      }
      const gapMs = lostAt === null ? 0 : now - lostAt;
      lostAt = null;
      if (wasLive || gapMs > slowStartMs) latest.current(gapMs);
      wasLive = true;
    });
    return () => subscription?.unsubscribe();
  }, [client, topic, latest, slowStartMs]);
}
