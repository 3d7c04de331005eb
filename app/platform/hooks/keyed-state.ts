import { type Dispatch, type SetStateAction, useCallback, useState } from 'react';

/**
 * State that resets to its initial value when the key (such as a channel id) changes, within the same render.
 */
export function useKeyedState<T>(key: unknown, initial: T): [T, Dispatch<SetStateAction<T>>] {
  const [held, setHeld] = useState({ key, value: initial });
  let current = held;
  if (!Object.is(held.key, key)) {
    current = { key, value: initial };
    setHeld(current);
  }
  const setValue = useCallback((next: SetStateAction<T>) => {
    setHeld((before) => {
      const value = typeof next === 'function' ? (next as (value: T) => T)(before.value) : next;
      return Object.is(value, before.value) ? before : { ...before, value };
    });
  }, []);
  return [current.value, setValue];
}
