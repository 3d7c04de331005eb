import type { FeedPreload, JsonText, TheatrePreload } from './preloads';

/** The app's routes and their params. */
export type AppRoutes = {
  /** The discovery feed. The params form its initial entry. */
  DiscoveryFeed:
    | {
        tab?: 'following' | 'live' | 'clips';
        /** A clip to open in the feed. */
        clipSlug?: string;
        /** A clip that the first request starts from. */
        seedClipSlug?: string;
        /** How the viewer came here, for analytics; so too in the other routes. */
        medium?: string;
        content?: string;
        preloadedFeed?: JsonText<FeedPreload>;
      }
    | undefined;
  /** Opens a past broadcast with a `videoId`, else the channel's live stream. */
  Theatre: {
    channelLogin?: string;
    medium?: string;
    content?: string;
    /** Whether the stream is upright, if known: the theatre then opens on the stage for it. */
    hasPortraitRendition?: boolean;
    originalPlaySessionId?: string;
    raidId?: string;
    searchQueryId?: string;
    searchSessionId?: string;
    videoId?: string;
    /** Where a past broadcast starts to play, in seconds. */
    vodTimestamp?: number;
    /** A chat message of the past broadcast, which starts to play where it was written. */
    linkedCommentId?: string;
    /** Overrides the viewer's own setting. */
    prefersClassicStage?: boolean;
    preloadedTheatre?: TheatrePreload;
  };
  ModView: { channelID: string };
  PlayerDemo: undefined;
  Login: undefined;
  StoriesViewer: { creators: readonly unknown[]; initialIndex?: number };
  /** Lists a channel's videos with a `channelID`, else the category's. */
  VideosList: {
    channelID?: string;
    categorySlug?: string;
    categoryId?: string;
    categoryName?: string;
    /** The kind of video: "ARCHIVE", "UPLOAD" or "HIGHLIGHT". */
    broadcastType?: string;
    /** The order of the list: "VIEWS" or "TIME". */
    sort?: string;
    title?: string;
    subtitle?: string;
  };
  BrowseCategory: {
    categorySlug?: string;
    categoryId?: string;
    categoryName?: string;
    previousTrackingId?: string;
    categoryTab?: 'live' | 'videos' | 'clips';
    /** Names this surface in the host's event "VexoraRNBrowseCategory:state". */
    categorySurfaceID?: string;
  };
  RecapsCuration: { channelID: string; lastStartedAt?: string | null; ingress?: string };
  Activity: undefined;
  /** The first of `channelID`, `login` and `clipID` names the channel. Without any it is the viewer's own. */
  ChannelProfile:
    | {
        channelID?: string;
        login?: string;
        /** A clip's slug, for the channel that broadcast it. */
        clipID?: string;
        /** The tab to open on. */
        tab?: 'home' | 'about' | 'clips' | 'videos' | 'schedule' | 'chat';
        /** For a profile that is the root of one of the host's tabs. */
        presentation?: 'tab-root';
        medium?: string;
        content?: string;
        /** True on a screen of the host's, which draws the back button and reports whether the profile can be seen. */
        presentedByHost?: boolean;
        /** Names this surface in the host's event "VexoraRNChannelProfile:state". */
        profileSurfaceID?: string;
      }
    | undefined;
};

export type RouteName = keyof AppRoutes;

/** The route and params that a surface starts on. */
export type InitialRoute = {
  [Name in RouteName]: { name: Name; params?: AppRoutes[Name] };
}[RouteName];
