import type { PlayerSessionValues, PlayerViewCommands, SourceGroup } from './native-view';

/** A player's commands. Without a mounted view they are no-ops. */
export interface PlayerAPI {
  play(): void;
  pause(): void;
  reassertActive(): void;
  setMuted(muted: boolean): void;
  setPlaybackRate(rate: number): void;
  setQuality(quality: string): void;
  setAutoQuality(): void;
  setSourceGroup(group: SourceGroup): void;
  /**
   * Seeks to a position in seconds. Ignored unless it is finite and not negative. A video that is still loading starts
   * there; progress is reported again once the player has arrived.
   */
  seek(seconds: number): void;
  /** Asks the view for an analytics snapshot, which carries this id. */
  requestAnalyticsSnapshot(requestId: string): void;
  /** Always "idle": use the events for the real state. */
  getState(): 'idle';
  getSessionValues(): PlayerSessionValues;
}

interface PlayerAPIOptions {
  getView(): PlayerViewCommands | null;
  seek(seconds: number): void;
  /** Called on every command to play or pause. */
  onCommand?(isPlaying: boolean): void;
  getSessionValues?(): PlayerSessionValues | undefined;
  /** Called on every quality choice (null for automatic), also when no view is mounted. */
  onQualityChange?(quality: string | null): void;
}

export function createPlayerAPI(options: PlayerAPIOptions): PlayerAPI {
  const { getView, onCommand, getSessionValues, onQualityChange } = options;
  return {
    play() {
      onCommand?.(true);
      getView()?.play();
    },
    pause() {
      onCommand?.(false);
      getView()?.pause();
    },
    reassertActive: () => getView()?.reassertActive(),
    setMuted: (muted) => getView()?.setMuted(muted ? 1 : 0),
    setPlaybackRate: (rate) => getView()?.setPlaybackRate(rate),
    setQuality(quality) {
      onQualityChange?.(quality);
      getView()?.setQuality(quality);
    },
    setAutoQuality() {
      onQualityChange?.(null);
      getView()?.setAutoQuality();
    },
    setSourceGroup: (group) => getView()?.setSourceGroup(group),
    seek(seconds) {
      if (Number.isFinite(seconds) && seconds >= 0) options.seek(seconds);
    },
    requestAnalyticsSnapshot: (requestId) => getView()?.requestAnalyticsSnapshot(requestId),
    getState: () => 'idle',
    getSessionValues: () => getSessionValues?.() ?? {},
  };
}
