import type { RouteName } from '#app/navigation';

/** A surface that the host embeds in a screen of its own: the name it starts it by, and the route it shows. */
export interface EmbeddedMount {
  componentName: string;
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
