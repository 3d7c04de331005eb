import { createStore } from 'zustand/vanilla';
import { asRecord, bindHostModule, subscribeToHost } from '#app/host';
import type { Subscription } from '#app/platform';

const MODULE = 'VexoraPictureInPicture';

export type PictureInPictureState = 'inactive' | 'entering' | 'active' | (string & {});

/** An analytics event of a stream that plays on in picture-in-picture after its theatre has closed. */
export interface DetachedAnalyticsEvent {
  /** Increases with each picture-in-picture window. */
  generation: number;
  playSessionId: string;
  context: Record<string, unknown>;
  name: string;
  properties: Record<string, unknown>;
  occurredAtMs?: number;
}

const host = bindHostModule({
  name: MODULE,
  methods: {
    getState: 'string',
    prime: 'nothing',
    disableAutoEnter: 'nothing',
    setStreamAspect: 'nothing',
    setPaused: 'promise',
    setAnalyticsContext: 'nothing',
  },
  subscription: { method: 'subscribe', event: 'PictureInPictureStateChanged', key: 'state' },
  substitute: {
    getState: (): PictureInPictureState => 'inactive',
    prime() {},
    disableAutoEnter() {},
    /** Sets the stream's size in pixels; 0 and 0 for none. */
    setStreamAspect(_widthPx: number, _heightPx: number) {},
    setPaused: async (_isPaused: boolean) => {},
    /** Sets a context that comes back with every event of `subscribeAnalytics`. */
    setAnalyticsContext(_context: Record<string, unknown> | null) {},
    subscribe: (_listener: (state: PictureInPictureState) => void): Subscription => ({ remove() {} }),
  },
});

const viewState = createStore<PictureInPictureState | null>(() => null);

/** Overrides the state for a view that opens its own window; null defers to the host again. */
export const setViewPictureInPictureState = (state: PictureInPictureState | null): void =>
  viewState.setState(state);

/** The system's picture-in-picture window, which the system opens when the viewer leaves the app. */
export const pictureInPicture = {
  ...host,
  getState: (): PictureInPictureState => viewState.getState() ?? host.getState(),
  subscribe(listener: (state: PictureInPictureState) => void): Subscription {
    const subscription = host.subscribe((state) => listener(viewState.getState() ?? state));
    const stop = viewState.subscribe(() => listener(pictureInPicture.getState()));
    return {
      remove() {
        subscription.remove();
        stop();
      },
    };
  },
  subscribeDetachedPlaybackTransition: (listener: (transition: { state: string }) => void): Subscription =>
    subscribeToHost(MODULE, 'DetachedPlaybackTransition', (event) =>
      listener(asRecord(event) as { state: string }),
    ),
  subscribeAnalytics: (listener: (event: DetachedAnalyticsEvent) => void): Subscription =>
    subscribeToHost(MODULE, 'DetachedAnalytics', (event) =>
      listener(asRecord(event) as unknown as DetachedAnalyticsEvent),
    ),
};
