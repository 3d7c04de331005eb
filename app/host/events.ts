import type {
  CastState,
  DetachedAnalyticsEvent,
  FeedDeepLink,
  FollowChange,
  PictureInPictureState,
  RemoteCommand,
  ScreenOrientation,
  SystemNotificationsState,
  TheatreMinimizeOutcome,
  TheatrePresentation,
} from './payloads';
import type { SimulatedCalloutType, SimulatedZelvaneScenario } from './simulations';

/** The host module that opens the host's own screens, and that most events come from. */
export const HOST_NAVIGATION_MODULE = 'VexoraRNHostNavigation';

/** An event of a host module. A host that keeps to the contract sends a payload of this type. */
export interface HostEvent<Payload = unknown> {
  readonly module: string;
  readonly name: string;
  /** Never set: it only carries the type. */
  readonly payload?: Payload;
}

/** Declares an event. `dist/host.d.ts` lists it with its payload and the comment above it. */
export const hostEvent = <Payload = undefined>(
  name: string,
  module: string = HOST_NAVIGATION_MODULE,
): HostEvent<Payload> => ({ module, name });

/** Whether a surface that the host presents can be seen. */
interface SurfaceState {
  visible: boolean;
  /** How the viewer came to it, for analytics. */
  medium?: string;
  fromDeeplink?: boolean;
}

/** The host's events. One whose payload has a feature's type stands beside that feature's module instead. */
export const HOST_EVENTS = {
  /** The activity surface was shown or hidden, or `requestActivityState` asked. */
  activityState: hostEvent<SurfaceState>('VexoraRNActivity:state'),
  /** The advertising id or the consent changed, or `requestAdIdentifiers` asked. A field left out is unknown. */
  adIdentifiers: hostEvent<{
    advertisingId?: string;
    limitAdTracking?: boolean;
    /** "disabled" where no consent is needed. Ad requests pass any other on as it is, and "cmp" while there is none. */
    gdprlStatus?: 'disabled' | 'cmp' | (string & {});
  }>('VexoraRNAdIdentifiers:state', 'VexoraRNAdIdentifiers'),
  audioOnlyMode: hostEvent<{ enabled: boolean }>('VexoraRNAudioOnlyMode:state', 'VexoraRNAudioOnlyMode'),
  autoplayDisabled: hostEvent<{ disabled: boolean }>('VexoraRNFeedAutoplay:disabled', 'VexoraRNFeedAutoplay'),
  /** Whether the viewer has chosen an autoplay setting, which then counts more than the experiment. */
  autoplayOverridden: hostEvent<{ overridden: boolean }>(
    'VexoraRNFeedSettings:autoplayOverridden',
    'VexoraRNFeedSettings',
  ),
  /** Whether the stream's sound plays on while the app is out of sight. Send it once the app can't be seen any more. */
  backgroundAudioActive: hostEvent<{ active: boolean }>(
    'VexoraRNBackgroundAudio:active',
    'VexoraRNBackgroundAudio',
  ),
  /** Somebody was blocked or unblocked in the host, or in a surface that called `notifyBlockedUsersChanged`. */
  blockedUsersChanged: hostEvent('VexoraRNContentPreferences:blockedUsersChanged'),
  /** A category's surface was covered or uncovered. */
  browseCategoryState: hostEvent<{ categorySurfaceID: string; visible: boolean }>(
    'VexoraRNBrowseCategory:state',
  ),
  /** Send it also when `isCastPlaying` or `getDeviceName` has changed: the play button follows it. */
  castState: hostEvent<{ state: CastState }>('CastStateChanged', 'VexoraCast'),
  /** A profile's surface was covered or uncovered, or `requestChannelProfileState` asked. */
  channelProfileState: hostEvent<SurfaceState & { profileSurfaceID: string }>('VexoraRNChannelProfile:state'),
  chatOnlyMode: hostEvent<{ enabled: boolean }>('VexoraRNChatOnlyMode:state', 'VexoraRNChatOnlyMode'),
  /** The clips pager closed. "openFailed": it never opened. */
  clipsPagerClosed: hostEvent<{ sessionId: string; reason?: 'openFailed' }>('VexoraRNClipsPager:closed'),
  /** The viewer nears the end of the pager's clips. The bundle answers with `appendClipsPagerItems`. */
  clipsPagerRequestMore: hostEvent<{ sessionId: string }>('VexoraRNClipsPager:requestMore'),
  /** What the player measured of a stream that plays on in picture-in-picture after its theatre has closed. */
  detachedAnalytics: hostEvent<DetachedAnalyticsEvent>('DetachedAnalytics', 'VexoraPictureInPicture'),
  /** A stream in picture-in-picture whose theatre has closed began to play ("playing"), or stopped. */
  detachedPlayback: hostEvent<{ state: 'playing' | (string & {}) }>(
    'DetachedPlaybackTransition',
    'VexoraPictureInPicture',
  ),
  /** Opens the developer tools, for any viewer: the host decides who may. */
  devToolsRequested: hostEvent('VexoraRNDevTools:requested'),
  /** How much of a download has arrived, from 0 to 1. */
  downloadProgress: hostEvent<{ fraction: number }>('VexoraRNShare:downloadProgress', 'VexoraRNShare'),
  feedCovered: hostEvent<{ covered: boolean }>('VexoraRNFeedCover:state', 'VexoraRNFeedCover'),
  /** A link into the feed was opened while the feed runs. */
  feedDeepLink: hostEvent<FeedDeepLink>('VexoraRNFeed:deepLink'),
  /**
   * Mutes or unmutes the feed. After `muted: true` the volume keys don't unmute it, until you send `playing: true` without
   * `muted`. Neither stops or starts the feed's video: `VexoraRNFeedVisibility:state` does.
   */
  feedVideoState: hostEvent<{ muted?: boolean | null; playing?: boolean | null }>(
    'VexoraRNFeedCoordinator:changeVideoState',
    'VexoraRNFeedCoordinator',
  ),
  /** The feed was covered or uncovered by the host's own screens. */
  feedVisibility: hostEvent<{ visible: boolean }>('VexoraRNFeedVisibility:state'),
  /** Somebody was followed or unfollowed in the host, or in a surface that called `reportCommitted`. */
  followsChanged: hostEvent<{ changes: readonly FollowChange[] }>(
    'VexoraFollowChanges:changed',
    'VexoraFollowChanges',
  ),
  muteFeedByDefault: hostEvent<{ muted: boolean }>('VexoraRNFeedMute:muteByDefault', 'VexoraRNFeedMute'),
  /** What `getSystemState` answers has changed: in the prompt, in the phone's settings or in the host's own. */
  notificationsChanged: hostEvent<SystemNotificationsState>(
    'systemNotificationsStateChanged',
    'VexoraRNNotifications',
  ),
  /** The screen has turned. Also send it for a half turn in landscape: the cutout is on the other side then. */
  orientationChanged: hostEvent<{ orientation: ScreenOrientation }>(
    'VexoraScreenOrientationChanged',
    'VexoraScreenOrientation',
  ),
  /** How much of a staff build's new bundle has arrived, from 0 to 1. */
  otaProgress: hostEvent<{ progress: number }>('VexoraRNOtaUpdater:progress', 'VexoraRNOtaUpdater'),
  pictureInPicture: hostEvent<{ state: PictureInPictureState }>(
    'PictureInPictureStateChanged',
    'VexoraPictureInPicture',
  ),
  /** A purchase has ended that `purchaseProduct` didn't answer as bought: `takeEndedPurchases` has something to return. */
  purchaseEnded: hostEvent('VexoraRNInAppPurchase:ended', 'VexoraRNInAppPurchase'),
  /** The viewer pressed one of the system's media controls. */
  remoteCommand: hostEvent<{ command: RemoteCommand }>('MediaSessionRemoteCommand', 'VexoraMediaSession'),
  /**
   * A download or an export ended, whose id the host returned when it took the job. Also end one that can't go on, as without a
   * network: until then, "Downloading Clip" stays on the screen.
   */
  shareJobEnded: hostEvent<{ jobId: string; succeeded: boolean }>('VexoraRNShare:jobEnded', 'VexoraRNShare'),
  /** Shows a callout in the theatre's chat, for developers. */
  simulateTopChatCallout: hostEvent<{ calloutType: SimulatedCalloutType }>(
    'VexoraRNDevTools:simulateTopChatCallout',
  ),
  /** Plays a Zelvane event in the theatre, for developers. */
  simulateZelvane: hostEvent<{ event: SimulatedZelvaneScenario }>('VexoraRNDevTools:simulateZelvane'),
  /** "not_shown", "impression", or the name of the button that the viewer pressed. */
  storeReviewOutcome: hostEvent<{ outcome: 'not_shown' | 'impression' | (string & {}) }>(
    'VexoraRNStoreReview:outcome',
    'VexoraRNStoreReview',
  ),
  /** Somebody's stories changed in the host's screens. */
  storiesChanged: hostEvent('VexoraRNStories:changed'),
  storiesViewerClosed: hostEvent<{ allStoriesViewed: boolean; channelId: string }>(
    'VexoraRNStories:viewerClosed',
  ),
  storyDeleted: hostEvent('VexoraRNStories:deleted'),
  /**
   * The viewer turned the volume up or down, from 0 (silent) to 1. Turning it up unmutes the feed, so this must not tell of
   * another output's volume, nor of a change for another app's music: `VexoraSystemVolume:outputChanged` does.
   */
  systemVolume: hostEvent<{ volume: number }>('VexoraSystemVolume:changed', 'VexoraSystemVolume'),
  /** The theatre became the mini player, or left it. */
  theatreDocked: hostEvent<{ docked: boolean }>('VexoraRNTheatre:docked'),
  /** How an attempt to make the theatre small ended. */
  theatreMinimized: hostEvent<TheatreMinimizeOutcome>('VexoraRNTheatre:minimized'),
  /** The mini player moved: how far across and down the screen it is, in percent. */
  theatreMiniPosition: hostEvent<{ x: number; y: number }>('VexoraRNTheatre:miniPosition'),
  /** The mini player's size changed, in points. */
  theatreMiniSize: hostEvent<{ width: number; height: number }>('VexoraRNTheatre:miniSize'),
  /**
   * False when the app leaves the screen without background audio, picture-in-picture or AirPlay; true when it returns.
   */
  theatrePlayback: hostEvent<{ playing: boolean }>('VexoraRNTheatre:playback'),
  /** The viewer pressed play or pause in one of the host's controls. */
  theatrePlayIntent: hostEvent<{ playing: boolean }>('VexoraRNTheatre:playIntent'),
  /** How the host shows the theatre, on each change and after `requestTheatrePresentation`. */
  theatrePresentation: hostEvent<{ presentation: TheatrePresentation }>('VexoraRNTheatre:presentation'),
  /** The theatre fills the screen again. Announce it with the constant `emitsTheatreRestoredToFullScreen`. */
  theatreRestored: hostEvent('VexoraRNTheatre:restoredToFullScreen'),
  /**
   * The phone changed to another output, such as headphones or a car, whose volume this is. Or the viewer turned the volume up
   * or down while another app was heard: the feed stays muted, and doesn't stop their music.
   */
  volumeOutputChanged: hostEvent<{ volume: number }>(
    'VexoraSystemVolume:outputChanged',
    'VexoraSystemVolume',
  ),
};
