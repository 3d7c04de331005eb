import { bindHostModule } from './binding';

/** Loads a channel's data while its theatre opens. */
export const hostTheatrePreload = bindHostModule({
  name: 'VexoraTheatrePreload',
  methods: { awaitPreload: 'promise' },
  substitute: {
    /** Resolves to the `ChatHistory` query's data, as `chatHistory`; to null if nothing is loaded. */
    awaitPreload: async (_channelLogin: string): Promise<unknown> => null,
  },
});
