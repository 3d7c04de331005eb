import { parseTimeOrZero } from '#app/platform';
import { type DateItem, withDateItems } from '../list';
import type { ActionLists, TargetedAction } from './documents';

/** The lists of the mod logs. Actions with the same timestamp are listed in this order. */
const LISTS = [
  'bans',
  'unbans',
  'timeouts',
  'untimeouts',
  'warnings',
  'warningacknowledgements',
  'unbanrequestcreations',
  'unbanrequestapprovals',
  'unbanrequestdenials',
] as const;

type ActionItem = { kind: 'line'; key: string; entry: TargetedAction } | DateItem;

export type ModLogsActionsState =
  { kind: 'hidden' | 'error' | 'out-of-sync' | 'empty' } | { kind: 'list'; items: ActionItem[] };

/** Joins the nine lists, the newest first. "out-of-sync": the target has a strike that the logs don't list yet. */
export function buildModLogsActionsState(
  modLogs: Partial<ActionLists> | null | undefined,
  targetIsModerated: boolean,
): ModLogsActionsState {
  if (!modLogs || !(modLogs.bans || modLogs.timeouts || modLogs.warnings)) return { kind: 'hidden' };
  const lists = LISTS.map((name) => modLogs[name]);
  if (lists.every((list) => list?.__typename === 'ModLogsTargetedActionsError')) return { kind: 'error' };

  const timeOf = (entry: TargetedAction) => parseTimeOrZero(entry.timestamp);
  const lines = lists
    .flatMap((list) => (list?.__typename === 'ModLogsTargetedActionsConnection' && list.edges) || [])
    .flatMap(({ node }) => node ?? [])
    .sort((a, b) => timeOf(b) - timeOf(a))
    .map((entry) => ({ kind: 'line' as const, key: `${entry.id}.${entry.timestamp}`, entry }));
  if (lines.length === 0) return { kind: targetIsModerated ? 'out-of-sync' : 'empty' };
  return { kind: 'list', items: withDateItems(lines, ({ entry }) => timeOf(entry)) };
}
