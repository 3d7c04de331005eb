import { bindHostModule, HOST_EVENTS, subscribeToHost } from '#app/host';
import { noop, type Subscription } from '#app/platform';

/** The device's media volume, from 0 (silent) to 1. */
export const systemVolume = bindHostModule({
  name: 'VexoraSystemVolume',
  methods: { getVolume: 'promise' },
  subscription: { method: 'subscribe', event: HOST_EVENTS.systemVolume, key: 'volume' },
  substitute: {
    getVolume: async (): Promise<number> => 1,
    subscribe: (_listener: (volume: number) => void): Subscription => ({ remove: noop }),
  },
});

/** Calls the listener with the volume of the output that the phone has changed to. */
export const subscribeVolumeOutput = (listener: (volume: number) => void): Subscription =>
  subscribeToHost(HOST_EVENTS.volumeOutputChanged, ({ volume }) => {
    if (typeof volume === 'number') listener(volume);
  });
