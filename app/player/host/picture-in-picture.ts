import { createStore } from 'zustand/vanilla';
import {
  bindHostModule,
  type DetachedAnalyticsEvent,
  HOST_EVENTS,
  type PictureInPictureState,
  subscribeToHost,
} from '#app/host';
import type { Subscription } from '#app/platform';

/** The system's picture-in-picture window, which the system opens when the viewer leaves the app. */
const host = bindHostModule({
  name: 'VexoraPictureInPicture',
  methods: {
    getState: 'string',
    prime: 'nothing',
    disableAutoEnter: 'nothing',
    setStreamAspect: 'nothing',
    setPaused: 'promise',
    setAnalyticsContext: 'nothing',
  },
  subscription: { method: 'subscribe', event: HOST_EVENTS.pictureInPicture, key: 'state' },
  substitute: {
    getState: (): PictureInPictureState => 'inactive',
    /** Gets ready to open the window when the viewer leaves. */
    prime() {},
    /** Leaves the window closed when the viewer leaves, until the next `prime`. */
    disableAutoEnter() {},
    /** Sets the stream's size in pixels; 0 and 0 for none. */
    setStreamAspect(_widthPx: number, _heightPx: number) {},
    setPaused: async (_isPaused: boolean) => {},
    /** Sets a context that comes back with every `DetachedAnalytics` event. */
    setAnalyticsContext(_context: Record<string, unknown> | null) {},
    subscribe: (_listener: (state: PictureInPictureState) => void): Subscription => ({ remove() {} }),
  },
});

const viewState = createStore<PictureInPictureState | null>(() => null);

/** Overrides the state for a view that opens its own window; null defers to the host again. */
export const setViewPictureInPictureState = (state: PictureInPictureState | null): void =>
  viewState.setState(state);

/** The system's window, or the one that a view opened for itself. */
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
    subscribeToHost(HOST_EVENTS.detachedPlayback, (event) => listener(event as { state: string })),
  subscribeAnalytics: (listener: (event: DetachedAnalyticsEvent) => void): Subscription =>
    subscribeToHost(HOST_EVENTS.detachedAnalytics, (event) => listener(event as DetachedAnalyticsEvent)),
};
