/*
 * Builds a flat record of ids and positions that describes one feed item for staff. The screen
 * supplies a source through the context; the hook combines it with the edge and the caller's
 * getters into one function, which gathers the values when called. `formatStaffDebugInfo` turns
 * such a record into text. Keys without a value stay in the record as undefined, and the formatter
 * relies on that to show them as null.
 */
import { createContext, useContext } from 'react';
import type { FeedEdge, FeedNode } from '../../model';
import { parseModelTrackingId } from './model-tracking';

/** The screen's side of a staff debug record. Its getters are read when the record is copied. */
export interface StaffDebugSource {
  userId: string | undefined;
  getEnvironment(): { device?: string; network?: string | null; locale?: string };
  getFeedSessionId(): string | undefined;
  /** The id of the request that delivered the edge. */
  getItemRequestId(edge: FeedEdge): string | undefined;
  getFeedFocusId(): string;
  getPlaySessionId(): string | undefined;
  getRowPosition(): number | undefined;
  getRowName(): string | undefined;
}

export type StaffDebugInfo = Record<string, unknown>;

/**
 * The null default is what lets the hook tell that no provider is mounted.
 */
const StaffDebugContext = createContext<StaffDebugSource | null>(null);
export const FeedStaffDebugProvider = StaffDebugContext.Provider;
export const useFeedStaffDebug = (): StaffDebugSource | null => useContext(StaffDebugContext);

/**
 * `is_following` has three outcomes: undefined if `self` is absent, so that unknown isn't shown as
 * false; false if `self` has no follower; true if it has one.
 */
const channelKeys = (
  channel: { id: string; self?: { follower?: object | null } | null } | null | undefined,
) => ({
  channel_id: channel?.id,
  is_following: channel?.self ? channel.self.follower != null : undefined,
});

/**
 * `__typename` selects the fields to read, because a video names its channel `owner` where the
 * others say `broadcaster`. Missing content becomes an empty object, so the keys remain with
 * undefined values.
 */
function contentKeys(node: FeedNode | null | undefined): StaffDebugInfo {
  switch (node?.__typename) {
    case 'FeedStream': {
      const { id, broadcaster, game } = node.content ?? {};
      return { content_type: 'live', ...channelKeys(broadcaster), broadcast_id: id, category_id: game?.id };
    }
    case 'FeedClip': {
      const { id, slug, broadcaster, game } = node.content ?? {};
      return {
        content_type: 'clip',
        ...channelKeys(broadcaster),
        clip_id: id,
        clip_slug: slug,
        category_id: game?.id,
      };
    }
    case 'FeedVideo': {
      const { id, owner, game } = node.content ?? {};
      return { content_type: 'vod', ...channelKeys(owner), vod_id: id, category_id: game?.id };
    }
    // Also takes a missing node, whose content type is then undefined.
    default:
      return { content_type: node?.__typename };
  }
}

/** A getter for an item's current debug record; undefined where the screen provides no source. */
export function useStaffDebugInfoGetter(
  edge: FeedEdge,
  getItemTrackingId: (edgeId: string) => string,
  getItemPosition: () => number,
): (() => StaffDebugInfo) | undefined {
  const source = useFeedStaffDebug();
  if (!source) return undefined;
  // Everything below is read at the moment of the call, so the record shows the current session
  // and position and not those of the last render. The edge's id is given twice, raw and parsed.
  return () => {
    const { device, network, locale } = source.getEnvironment();
    return {
      user_id: source.userId,
      feed_session_id: source.getFeedSessionId(),
      request_id: source.getItemRequestId(edge),
      item_tracking_id: getItemTrackingId(edge.id),
      model_tracking_id: edge.id,
      model_tracking: parseModelTrackingId(edge.id),
      feed_focus_id: source.getFeedFocusId(),
      play_session_id: source.getPlaySessionId(),
      ...contentKeys(edge.node),
      item_position: getItemPosition(),
      row_position: source.getRowPosition(),
      row_name: source.getRowName(),
      device,
      network,
      locale,
    };
  };
}

/** Indented JSON. Missing and empty values are written as null, so that every key shows. */
export const formatStaffDebugInfo = (info: unknown): string =>
  JSON.stringify(info, (_key, value) => (value === undefined || value === '' ? null : value), 2);
