import { useEffect, useState, useSyncExternalStore } from 'react';
import { createListeners } from '../listeners';

let holders: readonly { key: unknown; id: object }[] = [];
const changes = createListeners();
const subscribe = (listener: () => void) => changes.add(listener).remove;

/**
 * Whether a component that mounted later holds the same key. For work that must run once although two screens mount
 * it, such as a theatre and a profile over one chat. It is false during the first render.
 */
export function useIsSuperseded(key: unknown): boolean {
  const [id] = useState({});
  useEffect(() => {
    holders = [...holders, { key, id }];
    changes.notify();
    return () => {
      holders = holders.filter((holder) => holder.id !== id);
      changes.notify();
    };
  }, [key, id]);
  return useSyncExternalStore(subscribe, () => {
    const rivals = holders.filter((holder) => holder.key === key);
    return rivals.slice(0, -1).some((holder) => holder.id === id);
  });
}
