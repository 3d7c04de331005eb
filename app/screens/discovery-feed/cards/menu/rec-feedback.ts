import type { AnalyticsProperties } from '#app/platform';
import type { Track } from '#app/telemetry';
import { buildLocation } from '../../model';

export const REC_FEEDBACK_CLICK_EVENT = 'rec_feedback_click';

const LIVE_LOCATION = buildLocation('LIVE');
const CLIPS_LOCATION = buildLocation('CLIPS');

interface RecFeedbackSource {
  broadcaster: { id: string; login?: string | null };
  game?: { id: string; displayName?: string | null } | null;
  clipSlug?: string | null;
  broadcastId?: string | null;
  trackingLocation?: string | null;
}

/** A feed item as feedback and block analytics describe it. */
export interface RecFeedbackItem extends Pick<RecFeedbackSource, 'broadcaster' | 'clipSlug' | 'broadcastId'> {
  /** "stream" for a live stream. */
  type: string;
  game?: { id: string; name?: string | null };
  trackingLocation: string;
  itemTrackingId?: string;
  modelTrackingId?: string;
}

export function buildRecFeedbackItem(type: string, source: RecFeedbackSource): RecFeedbackItem {
  const { broadcaster, game, clipSlug, broadcastId, trackingLocation } = source;
  return {
    type,
    broadcaster: { id: broadcaster.id, login: broadcaster.login },
    ...(game && { game: { id: game.id, name: game.displayName } }),
    clipSlug,
    broadcastId,
    trackingLocation: trackingLocation ?? (type === 'stream' ? LIVE_LOCATION : CLIPS_LOCATION),
  };
}

export const buildRecFeedbackProperties = (
  item: RecFeedbackItem | null | undefined,
  action: string,
  reason?: string | null,
): AnalyticsProperties => ({
  item_page: item?.trackingLocation ?? null,
  item_tracking_id: item?.itemTrackingId ?? null,
  model_tracking_id: item?.modelTrackingId ?? null,
  broadcast_id: item?.broadcastId ?? null,
  clip_slug: item?.clipSlug ?? null,
  feedbacked_item_id: item?.broadcaster.id ?? null,
  feedback_action: action,
  ...(reason !== undefined && { feedback_reason: reason }),
});

export const trackRecFeedback = (
  track: Track,
  item: RecFeedbackItem | null | undefined,
  action: string,
  reason?: string | null,
): void => track(REC_FEEDBACK_CLICK_EVENT, buildRecFeedbackProperties(item, action, reason));
