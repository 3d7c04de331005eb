import type { Subscription } from '../listeners';
import { createPort } from '../port';

/** Returns whether it handled the press; if not, the previous subscriber is called. */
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
    /** Presses the back button. Returns whether a handler consumed the press. */
    press: () => [...handlers].reverse().some((handler) => handler()),
  } satisfies BackButton & { press(): boolean };
}

export const backButton = createPort<BackButton>(createManualBackButton());
