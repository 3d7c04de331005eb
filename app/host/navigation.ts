import { callHost, createModuleFinder } from './binding';
import { channelProfileHost, type ProfileManagementSection } from './channel-profile';
import { HOST_NAVIGATION_MODULE } from './events';
import { type FeedDeepLink, parseFeedDeepLinkPayload } from './payloads';
import type { HostModule } from './registry';

/** What the theatre shows, for the host's mini player. */
export interface TheatrePresentationContent {
  mode: string;
  isLive: boolean;
  isPlaying: boolean;
  /** Playback as the theatre sees it, which isn't always what the player does. */
  isPlaybackActive: boolean;
  isCasting: boolean;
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

/** A type marker for the arguments that an operation passes to the host method of the same name. */
const takes = <Values extends unknown[]>() => ({}) as { values: Values };

/** Calls that return whether they reached the host, so that the caller can fall back. */
const REQUESTS = {
  openChannelProfile: takes<[login: string]>(),
  openClip: takes<[slug: string, channelId: Maybe<string>]>(),
  openCategory: takes<[slug: string]>(),
  openTag: takes<[tag: string]>(),
  openStories: takes<[creatorId: string, storyId?: string]>(),
  openRecapStory: takes<[creatorId: string, storyId: string]>(),
  openRecapById: takes<[recapId: string]>(),
  openRecapsPlayer: takes<[recapId: string]>(),
  openRecapsShelfAt: takes<[entries: readonly RecapsShelfHostEntry[], index: number]>(),
  openRecapsShelfStory: takes<[creatorId: string, storyId: string]>(),
  openRecapsComposer: takes<[creatorId: string]>(),
  openRecapsCuration: takes<[creatorId: string, streamStartedAt: Maybe<string>, ingress: string]>(),
  openStagemate: takes<[context: unknown, login: string]>(),
  openModView: takes<[channelId: string]>(),
  openModViewRedesign: takes<[channelId: string]>(),
  openClipsPager:
    takes<
      [
        sessionId: string,
        gridId: string,
        slugs: readonly string[],
        startIndex: number,
        context: unknown,
        medium: string,
        source: string,
      ]
    >(),
  dismissTheatre: takes<[]>(),
  dismissBrowseCategory: takes<[]>(),
  dismissRecapsCuration: takes<[]>(),
  /** The host responds with an activity-state event. */
  requestActivityState: takes<[]>(),
};

/** Calls without a result. */
const NOTICES = {
  openProfileStreamManager: takes<[channelId: string]>(),
  openProfileNimbo: takes<[buttonLabel: string, isTrialOffered: boolean]>(),
  openCategoryTag: takes<[tag: string]>(),
  openDirectory: takes<[]>(),
  openStoriesComposer: takes<[]>(),
  openWhisper: takes<[userId: Maybe<string>, login: Maybe<string>]>(),
  openLoginPrompt: takes<[source: string]>(),
  refreshRecapsRepository: takes<[]>(),
  warmRecapsRepository: takes<[]>(),
  dismissModView: takes<[value: boolean]>(),
  /** Saves the mini player's size and position. The position is in percent of the way across and down. */
  setSavedMiniLayout: takes<[width: number, height: number, x: number, y: number]>(),
  /** The host responds with a presentation event. */
  requestTheatrePresentation: takes<[]>(),
  appendClipsPagerItems: takes<[sessionId: string, slugs: readonly string[], isEnd: boolean]>(),
  prefetchClipsPagerItems: takes<[gridId: string, slugs: readonly string[]]>(),
  releaseClipsPagerItems: takes<[gridId: string]>(),
};

type Operations<Table extends Record<string, { values: unknown[] }>, Answer> = {
  [Name in keyof Table]: (...values: Table[Name]['values']) => Answer;
};

type ChannelValues = [
  login: string,
  channelId?: Maybe<string>,
  isDualFormat?: Maybe<boolean>,
  height?: Maybe<number>,
  width?: Maybe<number>,
  isEncrypted?: Maybe<boolean>,
  medium?: Maybe<string>,
  content?: Maybe<string>,
];

/** Fills in the arguments that a caller left out. The host takes the height before the width. */
function withDefaults(values: ChannelValues) {
  const [login, channelId, isDualFormat, height, width, isEncrypted, medium, content] = values;
  return [
    login,
    channelId,
    isDualFormat ?? false,
    height ?? 0,
    width ?? 0,
    isEncrypted ?? false,
    medium,
    content,
  ];
}

const isOffset = (offset: Maybe<number>): offset is number => Number.isFinite(offset) && Number(offset) >= 0;

/** Asks the host to show its own screens. A method that throws counts as missing, so that callers fall back. */
export function createHostNavigation(given?: HostModule) {
  const findModule = given ? () => given : createModuleFinder(HOST_NAVIGATION_MODULE);

  const has = (method: string): boolean => typeof findModule()?.[method] === 'function';
  const ask = (method: string, ...values: unknown[]) =>
    callHost(HOST_NAVIGATION_MODULE, findModule(), method, ...values);

  /** Calls a host method and returns whether that reached the host, which acts asynchronously. */
  const call = (method: string, ...values: unknown[]): boolean => ask(method, ...values) !== null;

  const bind = <Table extends Record<string, { values: unknown[] }>, Answer>(table: Table) =>
    Object.fromEntries(
      Object.keys(table).map((method) => [method, (...values: unknown[]) => call(method, ...values)]),
    ) as unknown as Operations<Table, Answer>;

  const openChannel = (...values: ChannelValues): boolean => call('openChannel', ...withDefaults(values));

  const openVod = (vodId: string, offset?: Maybe<number>): boolean =>
    (isOffset(offset) && call('openVodAtTimestamp', vodId, offset)) || call('openVod', vodId);

  return {
    ...bind<typeof REQUESTS, boolean>(REQUESTS),
    ...bind<typeof NOTICES, void>(NOTICES),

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
      ...values: [...ChannelValues, attribution?: unknown, detail?: unknown]
    ): boolean {
      const [channel, attribution] = [values.slice(0, 8) as ChannelValues, values.slice(8)];
      return (
        call('openChannelWithAttribution', ...withDefaults(channel), attribution[0], attribution[1]) ||
        openChannel(...channel)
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
