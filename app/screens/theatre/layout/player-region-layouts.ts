import { createContext, useContext, useEffect, useReducer } from 'react';
import { createListeners } from '#app/platform';

/** Notifies after each layout of the player's region: an ad or a banner under the video moves what follows it. */
export const PlayerRegionLayoutsContext = createContext(createListeners());

/** Counts the layouts of the player's region. A `remeasureToken` for a popover that is anchored there. */
export function usePlayerRegionLayoutCount(): number {
  const layouts = useContext(PlayerRegionLayoutsContext);
  const [count, increment] = useReducer((last: number) => last + 1, 0);
  useEffect(() => {
    const subscription = layouts.add(increment);
    return () => subscription.remove();
  }, [layouts]);
  return count;
}
