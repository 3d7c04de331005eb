import { createContext, type ReactNode, useContext } from 'react';
import type { AnalyticsProperties } from '#app/platform';
import { withoutMissing } from '#app/telemetry';
import type { VideoPlayProperties } from './video-play-properties';

/** The theatre's player, also the kind that playback tokens are made out for. */
export const THEATRE_PLAYER_TYPE = 'mobile_player';
export const THEATRE_PLAYER_TYPE_PIP = 'android_pip';
export const THEATRE_PLAYER_TYPE_BGA = 'background_audio';
export const FEED_PLAYER_TYPE = 'mobile_feed';

/** The playing video, as chat, follows, cheers and ads report it with their events. */
export interface PlayerTrackingState {
  hasPlayed: boolean;
  /** Whether a button that offers to follow is on the screen. */
  followCTAVisible: boolean;
  playSessionID?: string;
  broadcastID?: string;
  player?: string;
  playbackMode?: string;
  channelLogin?: string;
  channelID?: string;
  game?: string;
  gameID?: string;
  isPartner?: boolean;
  broadcasterSoftware?: string;
  isEncrypted?: boolean;
  isFollowing?: boolean;
  videoWidth?: number;
  videoHeight?: number;
  isCorvalePlayer?: boolean;
  isCorvaleUi?: boolean;
}

/** Holds the player's state for analytics. Not observable: readers take a snapshot when they track an event. */
export interface PlayerTrackingStore {
  get(): PlayerTrackingState;
  set(changes: Partial<PlayerTrackingState>): void;
  reset(): void;
}

const INITIAL: PlayerTrackingState = Object.freeze({ hasPlayed: false, followCTAVisible: false });

export function createVideoPlayerTrackingStore(): PlayerTrackingStore {
  let state = INITIAL;
  return {
    get: () => state,
    set(changes) {
      state = { ...state, ...changes };
    },
    reset() {
      state = INITIAL;
    },
  };
}

const StoreContext = createContext<PlayerTrackingStore | null>(null);

export const PlayerTrackingStoreProvider = ({
  store,
  children,
}: {
  store: PlayerTrackingStore;
  children?: ReactNode;
}) => <StoreContext value={store}>{children}</StoreContext>;

export const usePlayerTrackingStoreContextOrNull = (): PlayerTrackingStore | null => useContext(StoreContext);

/** The player's analytics properties; unknown values are omitted. */
export function buildPlayerTrackingProps(state: PlayerTrackingState | null | undefined): AnalyticsProperties {
  if (!state) return {};
  const gameId = state.gameID ? Number(state.gameID) : Number.NaN;
  return withoutMissing<VideoPlayProperties>({
    play_session_id: state.playSessionID,
    broadcast_id: state.broadcastID,
    player: state.player,
    channel: state.channelLogin,
    channel_id: state.channelID,
    game: state.game,
    game_id: Number.isNaN(gameId) ? undefined : gameId,
    broadcaster_software: state.broadcasterSoftware,
    playback_mode: state.playbackMode,
  });
}

export const buildStageDimensionProps = (state: PlayerTrackingState | null | undefined) => ({
  is_corvale_player: state?.isCorvalePlayer ?? false,
  is_corvale_ui: state?.isCorvaleUi ?? false,
});

export const normalizeBroadcasterSoftware = (value: string | null | undefined): string | undefined =>
  value || undefined;
