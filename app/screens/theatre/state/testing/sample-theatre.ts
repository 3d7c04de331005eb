import { noop } from '#app/platform';
import { createColumnChatExpandedStore } from '#app/theatre-session';
import { createMetadataStateStore } from '../../layout/metadata-visibility';
import type { LiveTheatre } from '..';

export type TheatreChanges = { [Part in keyof LiveTheatre]?: Partial<LiveTheatre[Part]> };

const SAMPLE = {
  channel: {
    login: 'orla',
    channelId: '900',
    displayName: 'Orla',
    channel: {
      id: '900',
      login: 'orla',
      displayName: 'Orla',
      broadcastSettings: { id: '900', title: 'Night race' },
      stream: { id: '1', createdAt: '2026-03-01T19:00:00Z', viewersCount: 12_345 },
    },
    isLive: true,
    dvrVodId: 'archive',
    isRewindEnabled: true,
    gateSource: { resolved: true, hasBrandedContent: false },
    refetch: async () => ({}),
  },
  viewer: {
    id: null,
    isLoggedIn: false,
    isFollowing: false,
    isSubOnlyActive: false,
    isSubOnlyPreviewExpired: false,
    supportButtonState: {
      isCreator: false,
      isFollowing: false,
      hasSubscriptionProducts: false,
      isSubscribed: false,
      isUpgradeEligible: false,
    },
  },
  playback: {
    playerRef: { current: null },
    playerMode: 'video',
    isAudioOnly: false,
    isChatOnly: false,
    isParticipatingDJ: false,
    onAudioOnlyChange: noop,
    onChatOnlyChange: noop,
    restart: noop,
    refreshToken: noop,
  },
  stageChoice: {
    eligibility: { corvaleEligible: false, multiformat: false, gate: { sourceGroups: [] } },
    sourceGroups: [],
    servesPortraitGroup: false,
  },
  layout: {
    stage: 'classic',
    stageMode: 'portrait',
    isPortrait: true,
    videoFullScreen: false,
    setVideoFullScreen: noop,
    rotation: { isPortrait: true, rotate: noop },
    layout: { isColumnChatExpanded: false, isOneChatExpanded: false, selectChatMode: noop },
    handoff: { chatKey: 'column' },
    nextChatMode: 'one-chat',
    canCycleChatMode: true,
    canDoubleTapCycle: false,
    cycleChatMode: noop,
    handleVideoToggle: noop,
    keepControlsWhile: () => noop,
  },
  controls: {
    visible: true,
    active: true,
    show: noop,
    hide: noop,
    toggle: noop,
    keepWhile: () => noop,
    registerInteraction: noop,
  },
  actions: {
    leaveTheatre: noop,
    minimizeTheatre: () => true,
    pressChannel: noop,
    pressCategory: noop,
    shareChannel: noop,
    openViewerList: noop,
    requireLogin: noop,
  },
  gates: {
    activeGate: null,
    ageGate: { shouldGate: false, isPending: false, requiredAge: 0, failureCount: 0, submit: noop },
    ageVerificationPresenting: false,
    isGated: false,
    isCovered: false,
    isUndecided: false,
    isWithheld: false,
    trackUi: noop,
    trackCclClick: noop,
  },
  chat: { access: 'open' },
  clipping: { isRefused: false, handleCreateClip: noop },
  page: { isUsable: true },
  reports: { onAvatarLoad: noop, notifyPlaybackStarted: noop },
};

/** The state of a live theatre for tests: a signed-out viewer watches "orla" in portrait. Or changes `before`. */
export function sampleTheatre(changes: TheatreChanges = {}, before?: LiveTheatre): LiveTheatre {
  const stores = {
    columnChat: createColumnChatExpandedStore(),
    metadataState: createMetadataStateStore({ isPortrait: true, controlsVisible: true }, false),
  };
  const parts = before ?? { ...SAMPLE, layout: { ...SAMPLE.layout, ...stores } };
  const theatre = Object.fromEntries(
    Object.entries(parts).map(([part, value]) => {
      const change = changes[part as keyof LiveTheatre];
      return [part, change ? { ...value, ...change } : value];
    }),
  );
  const { channel } = theatre;
  return (
    channel.basics === undefined ? { ...theatre, channel: { ...channel, basics: channel.channel } } : theatre
  ) as LiveTheatre;
}
