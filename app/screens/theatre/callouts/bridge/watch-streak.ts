import type { GenericCalloutAction } from '#app/callouts';
import type { WatchStreakShareParams } from '#app/community/channel-points/streaks';
import { isRecord, parseJson } from '#app/platform';

/** The server type of the notice that the viewer has reached a watch-streak milestone. */
export const VIEWER_MILESTONES_SHARE_STREAK_NOTIFICATION =
  'viewer_milestone_watch_streak_user_confirmation_creator_and_chat';

const textOf = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : '';

export function parseWatchStreakShareParams(content: string | undefined): WatchStreakShareParams | null {
  const fields = parseJson(content);
  if (!isRecord(fields)) return null;
  const milestoneID = textOf(fields.milestone_id);
  return milestoneID ? { milestoneID, threshold: Number.parseInt(textOf(fields.threshold), 10) || 0 } : null;
}

export type ServerAction = Pick<GenericCalloutAction, 'url' | 'modalId' | 'postActionContent'>;

/** The milestone that an action offers to share, or null for any other action. */
export const watchStreakShareOf = (
  action: ServerAction,
  serverType: string,
): WatchStreakShareParams | null =>
  action.modalId === 'VIEWER_MILESTONES_CONSENT' && serverType === VIEWER_MILESTONES_SHARE_STREAK_NOTIFICATION
    ? parseWatchStreakShareParams(action.postActionContent)
    : null;
