import type { Subscription } from '../listeners';
import { createPort } from '../port';

/** Answers whether the press was used; if not, the one subscribed before it is asked. */
export type BackHandler = () => boolean;

export interface BackButton {
  subscribe(handler: BackHandler): Subscription;
}

export function createManualBackButton() {
  const handlers: BackHandler[] = [];
  return {
    subscribe(handler: BackHandler) {
      handlers.push(handler);
      return {
        remove() {
          const at = handlers.lastIndexOf(handler);
          if (at >= 0) handlers.splice(at, 1);
        },
      };
    },
    /** Answers whether somebody used the press. */
    press: () => [...handlers].reverse().some((handler) => handler()),
  } satisfies BackButton & { press(): boolean };
}

export const backButton = createPort<BackButton>(createManualBackButton);
