import type { AppRoutes, RouteName } from '#app/navigation';

/** The surfaces by the names that the host starts them by, each with the params of its route. */
export interface Surfaces {
  /** The feed, and the channels and stories that open from it, for a host without screens of its own. */
  VexoraRN: Record<never, never>;
  /** The discovery feed. */
  VexoraRNFeed: NonNullable<AppRoutes['DiscoveryFeed']>;
  /** A channel's live stream, or a past broadcast. */
  VexoraRNTheatre: AppRoutes['Theatre'];
  /** A category's streams, clips and videos, by the first of slug, id and name that is given. */
  VexoraRNBrowseCategory: AppRoutes['BrowseCategory'];
  /** A channel's profile. */
  VexoraRNChannelProfile: NonNullable<AppRoutes['ChannelProfile']>;
  /** The Activity tabs. The host draws the lists over two empty views: see the guide. */
  VexoraRNActivity: Record<never, never>;
  /** Where creators choose the recaps that viewers see. */
  VexoraRNRecapsCuration: AppRoutes['RecapsCuration'];
  /** A moderator's view of a channel. */
  VexoraRNModView: AppRoutes['ModView'];
  /** Nothing: it loads the script before a first surface needs it. */
  VexoraRNWarmup: Record<never, never>;
}

/** A surface that the host embeds in a screen of its own: the name it starts it by, and the route it shows. */
export interface EmbeddedMount {
  componentName: keyof Surfaces;
  routeName: RouteName;
}

export const EMBEDDED_FEED_MOUNT = { componentName: 'VexoraRNFeed', routeName: 'DiscoveryFeed' } as const;
export const EMBEDDED_THEATRE_MOUNT = { componentName: 'VexoraRNTheatre', routeName: 'Theatre' } as const;
export const EMBEDDED_BROWSE_CATEGORY_MOUNT = {
  componentName: 'VexoraRNBrowseCategory',
  routeName: 'BrowseCategory',
} as const;
export const EMBEDDED_RECAPS_CURATION_MOUNT = {
  componentName: 'VexoraRNRecapsCuration',
  routeName: 'RecapsCuration',
} as const;
export const EMBEDDED_MOD_VIEW_MOUNT = { componentName: 'VexoraRNModView', routeName: 'ModView' } as const;
export const EMBEDDED_ACTIVITY_MOUNT = { componentName: 'VexoraRNActivity', routeName: 'Activity' } as const;
export const EMBEDDED_CHANNEL_PROFILE_MOUNT = {
  componentName: 'VexoraRNChannelProfile',
  routeName: 'ChannelProfile',
} as const;
