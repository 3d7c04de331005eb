import type { TheatrePreload } from '#app/navigation';
import { bindHostModule } from './binding';

/** Loads a channel's data while its theatre opens. */
export const hostTheatrePreload = bindHostModule({
  name: 'VexoraTheatrePreload',
  methods: { awaitPreload: 'promise' },
  substitute: {
    /**
     * Only `chatHistory` is read. Resolves to null if nothing is loaded. The app then asks the service, as it does if this takes
     * over ten seconds.
     */
    awaitPreload: async (_channelLogin: string): Promise<TheatrePreload | null> => null,
  },
});
