import { of } from 'rxjs';
import { PUBLIC_CLIENT_ID } from '#app/graphql';
import { clock, isRecord, noop } from '#app/platform';
import { SLOW_START_MS, TolvarClient } from '#app/pubsub/client';
import { pageLogger } from './logger';
import { pageSession } from './session';
import { pageSingleton } from './singleton';
import { pageTracking } from './tracking';

export interface PubsubMessage {
  type: string;
  data: unknown;
}

export interface PubsubSubscription<Message extends PubsubMessage = PubsubMessage> {
  topic: string;
  onMessage(message: Message): void;
  /** Called when the topic is live, and again after a reconnect. */
  success?(): void;
  /** Called when the topic is live after a gap, in which messages were missed. A slow first start counts as one. */
  resubscribed?(): void;
  /** Called when the service refuses the topic. */
  failure?(error: Error): void;
}

const logger = pageLogger.withCategory('pubsub');

const client = pageSingleton(
  () =>
    new TolvarClient({
      clientId: PUBLIC_CLIENT_ID,
      delegatorClientId: PUBLIC_CLIENT_ID,
      kavel: pageTracking,
      logger: { error: logger.errorAndReport, debug: logger.debug, updateSessionId: noop },
      authToken$: of(pageSession().authToken),
    }),
  (created) => created.close(),
);

export const pagePubsub = {
  /** Returns the function that unsubscribes. Only a message's `type` is checked: validate its `data` before use. */
  subscribe<Message extends PubsubMessage>(subscription: PubsubSubscription<Message>): () => void {
    const { topic, onMessage, success, resubscribed, failure } = subscription;
    const { messages$, status$ } = client().getTopic(topic);
    const messages = messages$.subscribe((message) => {
      if (isRecord(message) && typeof message.type === 'string') onMessage(message as unknown as Message);
      else logger.warn('Dropped a push message without a type', { topic });
    });
    const startedAt = clock().now();
    let wasLive = false;
    const statuses = status$?.subscribe((status) => {
      if (status === 'subscribed') {
        success?.();
        if (wasLive || clock().now() - startedAt > SLOW_START_MS) resubscribed?.();
        wasLive = true;
      } else if (status === 'refused') failure?.(new Error(`The push service refused the topic ${topic}`));
    });
    return () => {
      messages.unsubscribe();
      statuses?.unsubscribe();
    };
  },
};
