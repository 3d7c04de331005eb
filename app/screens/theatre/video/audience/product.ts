/*
 * Decides which product a viewing counts under at a given moment. The schedule flag's untyped JSON
 * is reduced to its valid windows, and a window for this channel that covers the moment, or a
 * login in the fixed set, yields 'dtvr'; otherwise it is 'dcr'. Nothing is cached, so a caller has
 * to ask again as time passes.
 */
import type { PlatformFlags } from '#app/platform';

/** The ratings under which a viewing counts: "dtvr" with television, "dcr" with digital content. */
export type AuditProduct = 'dcr' | 'dtvr';

export const AUDIT_SCHEDULE_FLAG = 'audience-audit-schedule';

/** Broadcasters whose streams always count with television. */
export const DTVR_CHANNEL_LOGINS: ReadonlySet<string> = new Set([
  'vexora_arena',
  'vexora_arena_2',
  'vexora_arena_es',
  'vexora_courtside',
  'vexora_fieldhouse',
  'vexora_matchnight',
  'vexora_pitlane',
  'vexora_ringside',
]);

/** A scheduled broadcast, in Unix seconds. */
type DtvrWindow = [channelId: string, start: number, end: number];

function isWindow(item: unknown): item is DtvrWindow {
  if (!Array.isArray(item) || item.length !== 3) return false;
  const [channelId, start, end] = item;
  // Number.isFinite doesn't convert, so a numeric string fails here just as NaN does.
  return typeof channelId === 'string' && Number.isFinite(start) && Number.isFinite(end) && end >= start;
}

/** The valid windows of the schedule flag's value. */
export function parseSchedule(value: unknown): DtvrWindow[] {
  const schedule = (value as { schedule?: unknown } | null | undefined)?.schedule;
  // A malformed entry is dropped alone; a value without an array leaves the decision to the fixed
  // logins.
  return Array.isArray(schedule) ? schedule.filter(isWindow) : [];
}

/**
 * Both ends count: a window from 100 to 200 matches at 200, not at 201.
 */
export const isInDtvrWindow = (windows: DtvrWindow[], channelId: string | undefined, nowSec: number) =>
  Boolean(channelId) &&
  windows.some(([id, start, end]) => id === channelId && start <= nowSec && nowSec <= end);

export const productAt = (channelLogin: string, isInWindow: boolean): AuditProduct =>
  isInWindow || DTVR_CHANNEL_LOGINS.has(channelLogin.toLowerCase()) ? 'dtvr' : 'dcr';

export function resolveProduct(
  flags: Pick<PlatformFlags, 'getJSON'> | undefined,
  channelId: string | undefined,
  channelLogin: string,
  nowSec: number,
): AuditProduct {
  const windows = parseSchedule(flags?.getJSON(AUDIT_SCHEDULE_FLAG, { schedule: [] }));
  return productAt(channelLogin, isInDtvrWindow(windows, channelId, nowSec));
}
