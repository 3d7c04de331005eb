import { bindHostModule } from '#app/host';

/** Loads a stream before its player is there. */
const preloader = bindHostModule({
  name: 'VexoraPlaylistPreloader',
  methods: { preloadSource: 'nothing', cancelPreload: 'nothing' },
  substitute: {
    /**
     * A player that then loads the same channel takes over what is loaded, and shows video at once. It doesn't take over what
     * another view was told, such as a card's low quality.
     */
    preloadSource(_playlistUrl: string) {},
    cancelPreload() {},
  },
});

/**
 * Preloads a live playlist, replacing the previous preload. A player that later loads the same channel,
 * token, format and play session id adopts it and shows video at once.
 */
export const preloadSource = (playlistUrl: string): void => preloader.preloadSource(playlistUrl);

export const cancelPreload = (): void => preloader.cancelPreload();
