import { bindHostModule } from './binding';

/** Channel data that the host preloaded before the theatre opened. */
export const hostTheatrePreload = bindHostModule({
  name: 'VexoraTheatrePreload',
  methods: { awaitPreload: 'promise' },
  substitute: { awaitPreload: async (_channelLogin: string): Promise<unknown> => null },
});
