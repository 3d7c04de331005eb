import { useEffect, useState } from 'react';
import { useLatestRef } from '#app/platform';
import { type PubsubMessage, pagePubsub } from '../core';
import { randomInt } from '../util';

export interface PubsubListenerOptions<Message> {
  topic: string | null | undefined;
  onMessage(message: Message): void;
  onError?(error: Error): void;
  onListenSuccess?(): void;
  /** Called when the topic is live again after a gap. */
  onResubscribed?(): void;
  skip?: boolean;
  /** Delays each message by its own random time up to this, so that not every viewer's page reacts at once. */
  jitterUpToMaxMS?: number;
}

/** Calls back for every message of a topic. A delayed message survives a change of topic, but not the unmount. */
export function usePubsubListener<Message extends PubsubMessage>(
  options: PubsubListenerOptions<Message>,
): void {
  const { topic, skip = false } = options;
  const latest = useLatestRef(options);
  const [timers] = useState(() => new Set<number>());

  useEffect(() => {
    if (!topic || skip) return;
    return pagePubsub.subscribe<Message>({
      topic,
      success: () => latest.current.onListenSuccess?.(),
      resubscribed: () => latest.current.onResubscribed?.(),
      failure: (error) => latest.current.onError?.(error),
      onMessage(message) {
        const { jitterUpToMaxMS, onMessage } = latest.current;
        if (!jitterUpToMaxMS) return onMessage(message);
        const timer = window.setTimeout(() => {
          timers.delete(timer);
          latest.current.onMessage(message);
        }, randomInt(jitterUpToMaxMS));
        timers.add(timer);
      },
    });
  }, [topic, skip, latest, timers]);

  useEffect(() => () => timers.forEach(clearTimeout), [timers]);
}
