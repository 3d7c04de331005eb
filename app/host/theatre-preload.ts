import { bindHostModule } from './binding';

/** What the host has loaded of a channel before anybody opened its theatre. */
export const hostTheatrePreload = bindHostModule({
  name: 'VexoraTheatrePreload',
  methods: ['awaitPreload'],
  substitute: { awaitPreload: async (_channelLogin: string): Promise<unknown> => null },
});
