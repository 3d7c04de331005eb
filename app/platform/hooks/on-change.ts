import { useEffect, useRef } from 'react';
import { useLatestRef } from './latest-ref';

/**
 * Calls the latest `onChange` after each render in which `value` is another one, but not for its value at mount. What
 * `onChange` returns is called before the next change, and on unmount.
 */
export function useOnChange<T extends string | number | boolean>(
  value: T,
  // biome-ignore lint/suspicious/noConfusingVoidType: like an effect, it may return a cleanup
  onChange: (value: T) => void | (() => void),
): void {
  const previous = useRef(value);
  const latest = useLatestRef(onChange);
  useEffect(() => {
    if (value === previous.current) return;
    previous.current = value;
    return latest.current(value);
  }, [value, latest]);
}
