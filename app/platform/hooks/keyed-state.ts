import { type Dispatch, type SetStateAction, useCallback, useState } from 'react';

const isSameKey = (a: unknown, b: unknown): boolean =>
  Array.isArray(a) && Array.isArray(b)
    ? a.length === b.length && a.every((part, index) => Object.is(part, b[index]))
    : Object.is(a, b);

/**
 * State that belongs to a key, such as a channel id, or `[viewerId, channelId]`. It resets to its initial value when
 * the key changes, within the same render.
 *
 * The setter belongs to the key that it was returned for: called later, by a late response for one channel, it leaves
 * the next channel's state alone. So it changes with the key; list it among an effect's dependencies.
 */
export function useKeyedState<T>(key: unknown, initial: T): [T, Dispatch<SetStateAction<T>>] {
  const [held, setHeld] = useState({ key, value: initial });
  let current = held;
  if (!isSameKey(held.key, key)) {
    current = { key, value: initial };
    setHeld(current);
  }
  // The first of several equal arrays, so that the setter stays the same.
  const owner = current.key;
  const setValue = useCallback(
    (next: SetStateAction<T>) =>
      setHeld((before) => {
        if (!isSameKey(before.key, owner)) return before;
        const value = typeof next === 'function' ? (next as (value: T) => T)(before.value) : next;
        return Object.is(value, before.value) ? before : { ...before, value };
      }),
    [owner],
  );
  return [current.value, setValue];
}
