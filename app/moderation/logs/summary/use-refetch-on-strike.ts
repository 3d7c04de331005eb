import { useEffect, useRef } from 'react';
import { noop } from '#app/platform';

/** Refetches when a strike is given or lifted. `strikeKey` is undefined while the strike status is unknown. */
export function useRefetchOnStrike(strikeKey: string | undefined, refetch: () => Promise<unknown>): void {
  const fetchedKey = useRef(strikeKey);
  useEffect(() => {
    if (strikeKey === undefined) return;
    if (fetchedKey.current !== undefined && fetchedKey.current !== strikeKey) refetch().catch(noop);
    fetchedKey.current = strikeKey;
  }, [strikeKey, refetch]);
}
