import { callHost, createModuleFinder } from './binding';
import { channelProfileHost, type ProfileManagementSection } from './channel-profile';
import { HOST_NAVIGATION_MODULE } from './events';
import { type FeedDeepLink, parseFeedDeepLinkPayload } from './payloads';
import type { HostModule } from './registry';

export type TheatreContentMode = 'video' | 'audio-only' | 'chat-only';

/** What the theatre shows, for the host's mini player. */
export interface TheatrePresentationContent {
  mode: TheatreContentMode;
  isLive: boolean;
  isPlaying: boolean;
  /** Playback as the theatre sees it, which isn't always what the player does. */
  isPlaybackActive: boolean;
  isCasting: boolean;
  /** The channel on screen. A raid takes an open theatre to another one than `openChannel` has started it with. */
  channelLogin: string;
  channelName: string;
  avatarURL: string;
}

export interface TheatreMinimizeContent {
  isVideo: boolean;
  isLive: boolean;
  isPlaying: boolean;
}

export type RecapsShelfHostEntry =
  | { kind: 'story'; storyId: string; storyPreviewId: string; creatorId: string }
  | { kind: 'recap'; recapId: string; creatorId: string | null };

type Maybe<T> = T | null | undefined;

/**
 * The host's own screens, and the frame that it draws around ours. With `openChannel`, some of the other methods have no
 * substitute: see the guide.
 */
export interface HostNavigationModule {
  /** True if the host sends `VexoraRNTheatre:restoredToFullScreen`. Else the theatre goes by the dock alone. */
  readonly emitsTheatreRestoredToFullScreen?: boolean;

  /**
   * Opens a live channel. If its theatre is open already, docked or by the first of two quick taps, show that one. The stream's size
   * is in pixels, 0 if unknown.
   */
  openChannel(
    login: string,
    channelId: Maybe<string>,
    isDualFormat: boolean,
    height: number,
    width: number,
    isEncrypted: boolean,
    medium: Maybe<string>,
    content: Maybe<string>,
  ): void;
  /** As `openChannel`, which serves where this is missing. */
  openChannelWithAttribution(
    login: string,
    channelId: Maybe<string>,
    isDualFormat: boolean,
    height: number,
    width: number,
    isEncrypted: boolean,
    medium: Maybe<string>,
    content: Maybe<string>,
    attribution: Maybe<string>,
    detail: Maybe<string>,
  ): void;
  /** Starts where the viewer left the broadcast, if they have begun it. */
  openVod(vodId: string): void;
  /** Offsets are in seconds; 0 is the beginning. `openVod` serves where this is missing. */
  openVodAtTimestamp(vodId: string, offset: number): void;
  /** Continues in the past broadcast when a rewound live stream ends. */
  openVodForEndedStream(vodId: string, offset: number, channelName: string): void;
  openVodWithAttribution(
    vodId: string,
    offset: Maybe<number>,
    medium: Maybe<string>,
    content: Maybe<string>,
  ): void;
  openChannelProfile(login: string): void;
  /** The buttons of a profile's owner. */
  openProfileCreatorManagement(section: ProfileManagementSection): void;
  openProfileStreamManager(channelId: string): void;
  openProfileNimbo(buttonLabel: string, isTrialOffered: boolean): void;
  openClip(slug: string, channelId: Maybe<string>): void;
  openCategory(slug: string): void;
  openCategoryTag(tag: string): void;
  openTag(tag: string): void;
  /** The list of all categories. */
  openDirectory(): void;
  openStories(creatorId: string, storyId: Maybe<string>): void;
  openStoriesComposer(): void;
  openRecapStory(creatorId: string, storyId: string): void;
  openRecapById(recapId: string): void;
  openRecapsPlayer(recapId: string): void;
  /** Opens the whole shelf, at the tapped entry. Without it `openRecapsPlayer` or `openRecapsShelfStory` serves. */
  openRecapsShelfAt(entries: readonly RecapsShelfHostEntry[], index: number): void;
  openRecapsShelfStory(creatorId: string, storyId: string): void;
  openRecapsComposer(creatorId: string): void;
  openRecapsCuration(creatorId: string, streamStartedAt: Maybe<string>, ingress: string): void;
  /** Whether the viewer may compose a recap. The buttons for it show only if this resolves to true. */
  fetchRecapsComposerAvailability(): Promise<boolean>;
  /** Follows each reload of the recaps shelf, and each change in curation. */
  refreshRecapsRepository(): void;
  /** Follows the shelf's first cards. */
  warmRecapsRepository(): void;
  /**
   * Takes a viewer whom the channel has invited into its call, as a guest on the stream with microphone and camera. The theatre
   * has paused its video. Without this method the website opens.
   */
  openStagemate(channelId: Maybe<string>, login: string): void;
  openModView(channelId: string): void;
  openModViewRedesign(channelId: string): void;
  /** The host's own value for the flag "mobile-mvr". */
  getModViewFlagOverride(): boolean | null;
  openWhisper(userId: Maybe<string>, login: Maybe<string>): void;
  /** `source` is what the viewer tapped, such as "follow_button". */
  openLoginPrompt(source: string): void;

  /**
   * Plays clips in the host's pager. It asks for more with `VexoraRNClipsPager:requestMore`. Where this is missing, `openClip`
   * opens the tapped one.
   */
  openClipsPager(
    sessionId: string,
    gridId: string,
    slugs: readonly string[],
    startIndex: number,
    context: Maybe<string>,
    medium: string,
    source: string,
  ): void;
  /** With `isEnd` there are no more clips. */
  appendClipsPagerItems(sessionId: string, slugs: readonly string[], isEnd: boolean): void;
  /** Clips of a grid on the screen, which the host may load ahead until `releaseClipsPagerItems`. */
  prefetchClipsPagerItems(gridId: string, slugs: readonly string[]): void;
  releaseClipsPagerItems(gridId: string): void;

  dismissTheatre(): void;
  dismissBrowseCategory(): void;
  dismissRecapsCuration(): void;
  dismissModView(value: boolean): void;

  /** Docks the theatre in the mini player. */
  minimizeTheatre(): void;
  /**
   * As `minimizeTheatre`, for a host that shows other content in another way. A channel that still loads counts as live.
   */
  minimizeTheatreForContent(isVideo: boolean, isLive: boolean, isPlaying: boolean): void;
  /** What the theatre shows, on each change. */
  setTheatrePresentationContent(content: TheatrePresentationContent): void;
  /** The older form of `setTheatrePresentationContent`, which is called where that is missing. */
  setTheatreNonVideoMiniPlayer(content: {
    mode: TheatreContentMode;
    channelName: string;
    avatarURL: string;
    isPlaying: boolean;
  }): void;
  /**
   * The mini player's size and position when the viewer last left it, perhaps with a stream of another shape. Keep
   * the longer side. The position is in percent across and down.
   */
  setSavedMiniLayout(width: number, height: number, x: number, y: number): void;

  /** Answer with `VexoraRNTheatre:presentation`. */
  requestTheatrePresentation(): void;
  /** Answer with `VexoraRNActivity:state`. */
  requestActivityState(): void;
  /** Answer with `VexoraRNChannelProfile:state` for this surface. */
  requestChannelProfileState(profileSurfaceID: string): void;
  /** The link that opened the feed, if any. Return it once: a restarted script and each new feed ask again. */
  getPendingFeedDeepLink(): Promise<FeedDeepLink | null>;
}

type HostMethod = Exclude<keyof HostNavigationModule, 'emitsTheatreRestoredToFullScreen'>;

/** Methods whose operation returns whether the call reached the host, so that the caller can fall back. */
const REQUESTS = [
  'openLoginPrompt',
  'openChannelProfile',
  'openClip',
  'openCategory',
  'openTag',
  'openStories',
  'openRecapStory',
  'openRecapById',
  'openRecapsPlayer',
  'openRecapsShelfAt',
  'openRecapsShelfStory',
  'openRecapsComposer',
  'openRecapsCuration',
  'openStagemate',
  'openModView',
  'openModViewRedesign',
  'openClipsPager',
  'dismissTheatre',
  'dismissBrowseCategory',
  'dismissRecapsCuration',
  'requestActivityState',
] as const satisfies HostMethod[];

/** Methods whose operation returns nothing. */
const NOTICES = [
  'openProfileStreamManager',
  'openProfileNimbo',
  'openCategoryTag',
  'openDirectory',
  'openStoriesComposer',
  'openWhisper',
  'refreshRecapsRepository',
  'warmRecapsRepository',
  'dismissModView',
  'setSavedMiniLayout',
  'requestTheatrePresentation',
  'appendClipsPagerItems',
  'prefetchClipsPagerItems',
  'releaseClipsPagerItems',
] as const satisfies HostMethod[];

/** An operation for each of the methods, with its arguments. */
type Operations<Method extends HostMethod, Answer> = {
  [Name in Method]: (...values: Parameters<HostNavigationModule[Name]>) => Answer;
};

/** What lets the theatre lay itself out before the channel has loaded. The stream's size is in pixels. */
export interface LiveChannelFacts {
  channelId?: Maybe<string>;
  isDualFormat?: Maybe<boolean>;
  height?: Maybe<number>;
  width?: Maybe<number>;
  isEncrypted?: Maybe<boolean>;
}

export interface ChannelEntryFacts extends LiveChannelFacts {
  /** Where the viewer comes from, for analytics: what led them here, and its page or element. */
  medium?: string;
  content?: string;
}

const channelValues = (
  login: string,
  { channelId, isDualFormat, height, width, isEncrypted, medium, content }: ChannelEntryFacts,
): Parameters<HostNavigationModule['openChannel']> => [
  login,
  channelId,
  isDualFormat ?? false,
  height ?? 0,
  width ?? 0,
  isEncrypted ?? false,
  medium,
  content,
];

const isOffset = (offset: Maybe<number>): offset is number => Number.isFinite(offset) && Number(offset) >= 0;

export const findNavigationModule = createModuleFinder<HostNavigationModule>(HOST_NAVIGATION_MODULE);

/** Asks the host to show its own screens. A method that throws counts as missing, so that callers fall back. */
export function createHostNavigation(given?: HostModule) {
  const findModule = given ? () => given : findNavigationModule;

  const has = (method: HostMethod): boolean => typeof findModule()?.[method] === 'function';
  const ask = <Method extends HostMethod>(
    method: Method,
    ...values: Parameters<HostNavigationModule[Method]>
  ) => callHost(HOST_NAVIGATION_MODULE, findModule(), method, ...values);

  /** Calls a host method and returns whether that reached the host, which acts asynchronously. */
  const call = <Method extends HostMethod>(
    method: Method,
    ...values: Parameters<HostNavigationModule[Method]>
  ): boolean => ask(method, ...values) !== null;

  const bind = <Method extends HostMethod, Answer>(methods: readonly Method[]) =>
    Object.fromEntries(
      methods.map((method) => [
        method,
        (...values: Parameters<HostNavigationModule[Method]>) => call(method, ...values),
      ]),
    ) as unknown as Operations<Method, Answer>;

  const openChannel = (login: string, channel: ChannelEntryFacts = {}): boolean =>
    call('openChannel', ...channelValues(login, channel));

  const openVod = (vodId: string, offset?: Maybe<number>): boolean =>
    (isOffset(offset) && call('openVodAtTimestamp', vodId, offset)) || call('openVod', vodId);

  return {
    ...bind<(typeof REQUESTS)[number], boolean>(REQUESTS),
    ...bind<(typeof NOTICES)[number], void>(NOTICES),

    /** Whether the host has screens to open. A host without any can still send events. */
    get isAvailable(): boolean {
      return has('openChannel');
    },
    get canOpenModView(): boolean {
      return has('openModView');
    },
    get canOpenModViewRedesign(): boolean {
      return has('openModViewRedesign');
    },
    get canOpenStoriesComposer(): boolean {
      return has('openStoriesComposer');
    },
    get canOpenWhisper(): boolean {
      return has('openWhisper');
    },
    /** The host's own value for the flag "mobile-mvr". */
    getModViewFlagOverride(): boolean | undefined {
      const override = ask('getModViewFlagOverride')?.result;
      return typeof override === 'boolean' ? override : undefined;
    },
    fetchRecapsComposerAvailability: async (): Promise<boolean> =>
      (await ask('fetchRecapsComposerAvailability')?.result) === true,
    getPendingFeedDeepLink: async (): Promise<FeedDeepLink | undefined> =>
      parseFeedDeepLinkPayload(await ask('getPendingFeedDeepLink')?.result),

    openChannel,
    openChannelWithAttribution(
      login: string,
      channel: ChannelEntryFacts & { attribution?: Maybe<string>; detail?: Maybe<string> } = {},
    ): boolean {
      const { attribution, detail } = channel;
      return (
        call('openChannelWithAttribution', ...channelValues(login, channel), attribution, detail) ||
        openChannel(login, channel)
      );
    },

    openVod,
    /** Continues in the past broadcast when a rewound live stream ends. */
    openVodForEndedStream: (vodId: string, offset: Maybe<number>, channelName: string): boolean =>
      (isOffset(offset) && call('openVodForEndedStream', vodId, offset, channelName)) ||
      openVod(vodId, offset),
    openVodWithAttribution(
      vodId: string,
      offset: Maybe<number>,
      medium?: Maybe<string>,
      content?: Maybe<string>,
    ): boolean {
      const start = isOffset(offset) && offset > 0 ? offset : undefined;
      return call('openVodWithAttribution', vodId, start, medium, content) || openVod(vodId, start);
    },

    minimizeTheatre: (content?: TheatreMinimizeContent): boolean =>
      (content !== undefined &&
        call('minimizeTheatreForContent', content.isVideo, content.isLive, content.isPlaying)) ||
      call('minimizeTheatre'),
    setTheatrePresentationContent(content: TheatrePresentationContent): boolean {
      const { mode, channelName, avatarURL, isPlaybackActive } = content;
      return (
        call('setTheatrePresentationContent', content) ||
        // Fallback for older hosts.
        call('setTheatreNonVideoMiniPlayer', { mode, channelName, avatarURL, isPlaying: isPlaybackActive })
      );
    },

    openProfileCreatorManagement: (section: ProfileManagementSection): boolean =>
      channelProfileHost.openProfileCreatorManagement(section) ||
      call('openProfileCreatorManagement', section),
    /** The host responds with a channel-profile state event. */
    requestChannelProfileState: (profileSurfaceID: string): boolean =>
      channelProfileHost.requestChannelProfileState(profileSurfaceID) ||
      call('requestChannelProfileState', profileSurfaceID),
  };
}

export type HostNavigation = ReturnType<typeof createHostNavigation>;

export const hostNavigation = createHostNavigation();
