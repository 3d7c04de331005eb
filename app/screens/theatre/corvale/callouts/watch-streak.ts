import type { CalloutEvent, GenericCalloutAction } from '#app/callouts';
import { isRecord, parseJson } from '#app/platform';
import { watchStreakShareOf } from '../../callouts';

export interface WatchStreakReached {
  /** The streak's length, in streams. */
  threshold: number;
  /** The channel points granted for the milestone. */
  copoBonus: number | undefined;
  shareAction: GenericCalloutAction;
}

type GenericEvent = CalloutEvent<'generic'>;

const resolved = new WeakMap<GenericEvent, WatchStreakReached | null>();

function bonusOf(content: string | undefined): number | undefined {
  const fields = parseJson(content);
  const value = isRecord(fields) ? fields.copoBonus : undefined;
  if (typeof value !== 'number' && (typeof value !== 'string' || value.trim() === '')) return undefined;
  const bonus = Number(value);
  return Number.isInteger(bonus) && bonus >= 0 ? bonus : undefined;
}

function readReached({ renderStyle, serverType, actions: [shareAction] }: GenericEvent) {
  if (renderStyle !== 'one-button' || !shareAction) return null;
  const threshold = watchStreakShareOf(shareAction, serverType)?.threshold ?? 0;
  return threshold > 0 ? { threshold, copoBonus: bonusOf(shareAction.postActionContent), shareAction } : null;
}

/** The milestone that a callout announces; null for any other callout, and for a malformed share action. */
export function resolveWatchStreakReached(event: GenericEvent): WatchStreakReached | null {
  if (!resolved.has(event)) resolved.set(event, readReached(event));
  return resolved.get(event) ?? null;
}
