import { bindHostModule } from '#app/host';

const preloader = bindHostModule({
  name: 'VexoraPlaylistPreloader',
  methods: { preloadSource: 'nothing', cancelPreload: 'nothing' },
  substitute: { preloadSource(_playlistUrl: string) {}, cancelPreload() {} },
});

/**
 * Preloads a live playlist, replacing the previous preload. A player that later loads the same channel,
 * token, format and play session id adopts it and shows video at once.
 */
export const preloadSource = (playlistUrl: string): void => preloader.preloadSource(playlistUrl);

export const cancelPreload = (): void => preloader.cancelPreload();
