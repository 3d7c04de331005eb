import { useEffect, useState } from 'react';
import { useLatestRef } from './latest-ref';

/** Loads a value once for each key. The value before stays while the next one loads, and when loading fails. */
export function useAsyncOnce<T>(load: () => Promise<T>, initial: T, key: unknown): T {
  const [value, setValue] = useState(initial);
  const latestLoad = useLatestRef(load);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the key says when to load again
  useEffect(() => {
    let isCurrent = true;
    latestLoad.current().then(
      (loaded) => {
        if (isCurrent) setValue(() => loaded);
      },
      () => {},
    );
    return () => {
      isCurrent = false;
    };
  }, [key, latestLoad]);
  return value;
}
