/*
 * Holds back a fetch until a marker view is within `lookahead` of the viewport, by registering the
 * view's position with the impression API. `forceOpen`, a missing API or a call to `open` opens
 * the gate too, and nothing closes it again.
 */
import { useCallback, useEffect, useId, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { useFollowingImpressionApi } from '../impressions';

const NEAR_VIEWPORT_LOOKAHEAD = 400;

/** Returns `reached`, which turns true for good when the view with `onLayout` comes near the viewport. */
export function useNearViewportFetchGate(forceOpen = false, lookahead = NEAR_VIEWPORT_LOOKAHEAD) {
  const api = useFollowingImpressionApi();
  const id = useId();
  const [reached, setReached] = useState(forceOpen || !api);
  if (forceOpen && !reached) setReached(true);
  const open = useCallback(() => setReached(true), []);

  useEffect(() => {
    if (reached) return;
    // Runs when the gate opens, the API changes or the component unmounts, and withdraws what
    // `onLayout` registered.
    return () => {
      api?.setImpressionHandler(id, null);
      api?.unregister(id, { forgetFired: true });
    };
  }, [api, id, reached]);

  function onLayout({ nativeEvent }: LayoutChangeEvent): void {
    api?.setImpressionHandler(id, open);
    api?.registerProximity(id, nativeEvent.layout.y, lookahead);
  }

  return { reached, onLayout: reached ? undefined : onLayout, open };
}
