import { bindHostModule } from '#app/host';

const preloader = bindHostModule({
  name: 'VexoraPlaylistPreloader',
  methods: ['preloadSource', 'cancelPreload'],
  substitute: { preloadSource(_playlistUrl: string) {}, cancelPreload() {} },
});

/**
 * Begins to load a live playlist, in place of the one that was held. A player that later asks for the same channel
 * with the same token, format and play session id takes it over and shows its picture at once.
 */
export const preloadSource = (playlistUrl: string): void => preloader.preloadSource(playlistUrl);

export const cancelPreload = (): void => preloader.cancelPreload();
