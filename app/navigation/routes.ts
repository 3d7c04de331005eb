/** The screens of the app, by route name, with what each is told. */
export type AppRoutes = {
  /** All of it together is the feed's initial entry. */
  DiscoveryFeed:
    | {
        tab?: string;
        clipSlug?: string;
        seedClipSlug?: string;
        medium?: string;
        content?: string;
        /** JSON text: what the host has asked the service already. */
        preloadedFeed?: string;
      }
    | undefined;
  /** With a `videoId` a past broadcast, else the channel's live stream. */
  Theatre: {
    channelLogin?: string;
    medium?: string;
    content?: string;
    hasPortraitRendition?: boolean;
    originalPlaySessionId?: string;
    raidId?: string;
    searchQueryId?: string;
    searchSessionId?: string;
    videoId?: string;
    /** Seconds. */
    vodTimestamp?: number;
    linkedCommentId?: string;
    prefersClassicStage?: boolean;
    /** What the host has asked the service already. */
    preloadedTheatre?: unknown;
  };
  ModView: { channelID: string };
  PlayerDemo: undefined;
  Login: undefined;
  StoriesViewer: { creators: readonly unknown[]; initialIndex?: number };
  VideosList: {
    channelID?: string;
    broadcastType?: string;
    sort?: string;
    title?: string;
    subtitle?: string;
    [detail: string]: unknown;
  };
  BrowseCategory: {
    categorySlug?: string;
    categoryId?: string;
    categoryName?: string;
    previousTrackingId?: string;
    categoryTab?: string;
  };
  RecapsCuration: { channelID: string; lastStartedAt?: string | null; ingress?: string };
  Activity: undefined;
  ChannelProfile: { presentedByHost?: boolean; profileSurfaceID?: string; [field: string]: unknown };
};

export type RouteName = keyof AppRoutes;

/** A route with what its screen is told, as a surface begins with it. */
export type InitialRoute = {
  [Name in RouteName]: { name: Name; params?: AppRoutes[Name] };
}[RouteName];
