import type { PlayerSessionValues, PlayerViewCommands, SourceGroup } from './native-view';

/** What a caller can tell its player. Without a view nothing happens, and nothing fails. */
export interface PlayerAPI {
  play(): void;
  pause(): void;
  reassertActive(): void;
  setMuted(muted: boolean): void;
  setPlaybackRate(rate: number): void;
  setQuality(quality: string): void;
  setAutoQuality(): void;
  setSourceGroup(group: SourceGroup): void;
  /** Seconds; ignored unless finite and not negative. */
  seek(seconds: number): void;
  /** The view answers with a snapshot that carries the id. */
  requestAnalyticsSnapshot(requestId: string): void;
  /** Always "idle": the events tell. */
  getState(): 'idle';
  getSessionValues(): PlayerSessionValues;
}

interface PlayerAPIOptions {
  getView(): PlayerViewCommands | null;
  getSessionValues?(): PlayerSessionValues | undefined;
  /** Hears every choice of a quality, null for the automatic one, also when no view is there to follow it. */
  onQualityChange?(quality: string | null): void;
}

export function createPlayerAPI({ getView, getSessionValues, onQualityChange }: PlayerAPIOptions): PlayerAPI {
  return {
    play: () => getView()?.play(),
    pause: () => getView()?.pause(),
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
      if (Number.isFinite(seconds) && seconds >= 0) getView()?.seek(seconds);
    },
    requestAnalyticsSnapshot: (requestId) => getView()?.requestAnalyticsSnapshot(requestId),
    getState: () => 'idle',
    getSessionValues: () => getSessionValues?.() ?? {},
  };
}
