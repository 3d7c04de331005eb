import { useEffect, useRef } from 'react';
import { type ReadResult, useFactRead } from '#app/platform';

/** Refetches when a strike is given or lifted. `strikeKey` is undefined while the strike status is unknown. */
export function useRefetchOnStrike(strikeKey: string | undefined, refetch: () => Promise<ReadResult>): void {
  const read = useFactRead(refetch);
  const fetchedKey = useRef(strikeKey);
  useEffect(() => {
    if (strikeKey === undefined) return;
    if (fetchedKey.current !== undefined && fetchedKey.current !== strikeKey) {
      read.overtake();
      read.start();
    }
    fetchedKey.current = strikeKey;
  }, [strikeKey, read]);
}
