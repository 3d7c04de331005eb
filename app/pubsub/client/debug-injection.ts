import { createListeners } from '#app/platform';
import type { PushClient } from './push-client';

const published = createListeners<[topic: string, payload: unknown]>();

/** A client that also delivers what developers publish by hand. */
export function withDebugPubsubInjection(client: PushClient): PushClient {
  return {
    getTopic(name) {
      const { messages$, status$ } = client.getTopic(name);
      return {
        status$,
        messages$: {
          subscribe(listener) {
            const subscription = messages$.subscribe(listener);
            const injected = published.add((topic, payload) => {
              if (topic === name) listener(payload);
            });
            return {
              unsubscribe() {
                subscription.unsubscribe();
                injected.remove();
              },
            };
          },
        },
      };
    },
  };
}

/** Delivers the payload as if the service had sent it. Without a wrapped client it reaches nobody. */
export const publishDebugPubsubMessage = (topic: string, payload: unknown): void =>
  published.notify(topic, payload);
