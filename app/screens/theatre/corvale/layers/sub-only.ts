import type { TheatreControlsProps } from '../../contracts';

/** The props of the free preview's notice and of the overlay that follows it. */
export const subOnlyFactsOf = (theatre: TheatreControlsProps) => ({
  channelLogin: theatre.channelLogin,
  channelDisplayName: theatre.channel?.displayName,
  active: theatre.isSubOnlyActive,
  expired: theatre.isSubOnlyPreviewExpired,
});
