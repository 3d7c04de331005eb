import type { FeedAdSlot } from '../slots';

/** What the funnel has sent for an ad. */
export interface FunnelProgress {
  hasStarted: boolean;
  quartiles: Set<number>;
  isCompleted: boolean;
}

/** How far a video ad has played. Mutable, so that a progress report causes no render. */
export interface PlaybackRecord {
  /** The playback position in seconds. */
  position: number;
  hasEnded: boolean;
  funnel: FunnelProgress;
}

const MAX_RECORDS = 100;

/** The records by slot, ad session and creative. They outlive the card, which unmounts far off screen, and the slot. */
const records = new Map<string, PlaybackRecord>();

/** The record of the ad that fills a slot. */
export function playbackRecordOf(slot: FeedAdSlot, creativeId: string | undefined): PlaybackRecord {
  const key = `${slot.adPlacementId}:${slot.adSessionId}:${creativeId}`;
  const known = records.get(key);
  if (known) return known;
  const funnel = { hasStarted: false, quartiles: new Set<number>(), isCompleted: false };
  const record = { position: 0, hasEnded: false, funnel };
  records.set(key, record);
  const [oldest = key] = records.keys();
  if (records.size > MAX_RECORDS) records.delete(oldest);
  return record;
}
