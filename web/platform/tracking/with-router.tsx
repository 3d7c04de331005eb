/*
 * Passes the router's location, parameters and last action to a component as props, together with
 * a navigate function and a subscription to history changes. Each mounted wrapper keeps its own
 * listeners and notifies them when a render brings a new location. Both functions keep their
 * identity across renders, so effects can depend on them.
 */
import { type ComponentType, useCallback, useLayoutEffect, useRef, useState } from 'react';
import {
  type Location,
  type NavigateOptions,
  type NavigationType,
  type Params,
  type To,
  useLocation,
  useNavigate,
  useNavigationType,
  useParams,
} from 'react-router';
import { createListeners, useLatestRef } from '#app/platform';
import { displayNameOf } from '../context';
import { useIsMounted } from '../hooks';

interface HistoryEvent {
  action: NavigationType;
  location: Location;
}

export interface RouterProps extends HistoryEvent {
  navigate(target: To, options?: NavigateOptions): void;
  params: Params;
  /** Calls the listener on every change of the history, before the page's effects. Returns an unsubscribe function. */
  subscribe(listener: (event: HistoryEvent) => void): () => void;
}

/** Wraps a component so that it receives the router's values as props. */
export function withRouter<Props extends RouterProps>(
  Component: ComponentType<Props>,
): ComponentType<Omit<Props, keyof RouterProps>> {
  function WithRouter(props: Omit<Props, keyof RouterProps>) {
    const action = useNavigationType();
    const location = useLocation();
    const params = useParams();
    const routerNavigate = useLatestRef(useNavigate());
    const isMounted = useIsMounted();
    const [listeners] = useState(createListeners<[HistoryEvent]>);

    // Starts at the first location, so mounting announces nothing.
    const announced = useRef(location);
    // Layout effects run before the passive effects of the same commit, so a listener can reset
    // state that the page's `useEffect` then reads.
    useLayoutEffect(() => {
      // Locations are compared by identity; a change of the action alone is not announced.
      if (announced.current === location) return;
      announced.current = location;
      listeners.notify({ action, location });
    }, [action, location, listeners]);

    const navigate = useCallback<RouterProps['navigate']>(
      (target, options) => {
        // The ref is read when the call is made, so a postponed navigation uses the latest router
        // function.
        const go = () => void routerNavigate.current(target, options);
        // The router ignores a navigation from a child's mount effect.
        if (isMounted()) go();
        else setTimeout(go, 0);
      },
      [isMounted, routerNavigate],
    );
    const subscribe = useCallback<RouterProps['subscribe']>(
      (listener) => listeners.add(listener).remove,
      [listeners],
    );

    return <Component {...({ ...props, action, location, navigate, params, subscribe } as Props)} />;
  }
  WithRouter.displayName = `withRouter(${displayNameOf(Component)})`;
  return WithRouter;
}
