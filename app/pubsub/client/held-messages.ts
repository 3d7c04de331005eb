import { useEffect, useRef } from 'react';
import { clock } from '#app/platform';

interface HeldMessages<T> {
  /** Whom the messages are for. Another one gets none of them. */
  recipient: string | null | undefined;
  /** Whether all has loaded that it takes to judge this message. */
  isReadyFor(message: T): boolean;
  receive(message: T): void;
  /** For how long a message is worth holding. Default: forever. */
  maxAgeMs?: number;
}

/**
 * Returns a function to call with a topic's messages. It holds those that arrive too early, until a render has brought what
 * they need.
 */
export function useHeldMessages<T>(options: HeldMessages<T>): (message: T) => void {
  const { recipient, isReadyFor, receive, maxAgeMs = Number.POSITIVE_INFINITY } = options;
  const held = useRef<{ message: T; recipient: string | null | undefined; heldAt: number }[]>([]);
  function offer(message: T, heldAt = clock().now()): void {
    if (isReadyFor(message)) receive(message);
    else held.current.push({ message, recipient, heldAt });
  }
  function offerHeld(): void {
    for (const { message, heldAt, ...first } of held.current.splice(0)) {
      if (first.recipient === recipient && clock().now() - heldAt < maxAgeMs) offer(message, heldAt);
    }
  }
  useEffect(offerHeld);
  return (message) => {
    // A message can arrive between a render and its effects.
    offerHeld();
    offer(message);
  };
}
