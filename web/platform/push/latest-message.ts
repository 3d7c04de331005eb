import { useEffect, useState } from 'react';
import { useLatestRef } from '#app/platform';
import { type PubsubMessage, pagePubsub } from '../core';
import { randomInt } from '../util';

export interface SubscriptionStatus {
  isSubscribing: boolean;
  error?: Error;
}

interface LatestMessageOptions<Message> {
  skip?: boolean;
  skipMessage?(message: Message): boolean;
  /** Delays each message by a random time up to this; a newer message replaces one that still waits. */
  jitterMSMax?: number;
}

/** The topic's latest message and the subscription's status. Both are null while nothing is subscribed. */
export function useLatestPubsubMessage<Message extends PubsubMessage>(
  topic: string,
  options: LatestMessageOptions<Message> = {},
): [Message | null, SubscriptionStatus | null] {
  const { skip = false } = options;
  const latestOptions = useLatestRef(options);
  const [latest, setLatest] = useState<{ topic: string; message: Message } | null>(null);
  const [status, setStatus] = useState<SubscriptionStatus | null>(null);

  useEffect(() => {
    if (skip || !topic) return;
    let timer: number | undefined;
    setStatus({ isSubscribing: true });
    const unsubscribe = pagePubsub.subscribe<Message>({
      topic,
      success: () => setStatus({ isSubscribing: false }),
      failure: (error) => setStatus({ isSubscribing: false, error }),
      onMessage(message) {
        const { skipMessage, jitterMSMax } = latestOptions.current;
        if (skipMessage?.(message)) return;
        const deliver = () => setLatest({ topic, message });
        clearTimeout(timer);
        if (jitterMSMax) timer = window.setTimeout(deliver, randomInt(jitterMSMax));
        else deliver();
      },
    });
    return () => {
      unsubscribe();
      clearTimeout(timer);
      setStatus(null);
      setLatest(null);
    };
  }, [topic, skip, latestOptions]);

  // The cleanup runs only after the first render with a new topic, which must not see the old topic's message.
  return [latest?.topic === topic ? latest.message : null, status];
}
