import type { ChatEvent, ChatLineEntry } from '../events';
import type { ChatStoreState } from './types';

/** The most lines kept while the transcript follows the newest one. Loaded history may fill them up. */
export const MAX_VISIBLE_SIZE = 150;

type Entries = readonly ChatLineEntry[];
type Window = ReadonlySet<string> | null;

const isAnyIn = (entries: Entries, window: Window): window is ReadonlySet<string> =>
  window !== null && entries.some(({ key }) => window.has(key));

/** The lines to render: all of them, or while paused those present when the pause began. */
export function windowLines({
  lines,
  paused,
  pausedWindow,
}: Pick<ChatStoreState, 'lines' | 'paused' | 'pausedWindow'>): Entries {
  if (!paused) return lines;
  if (isAnyIn(lines, pausedWindow)) return lines.filter(({ key }) => pausedWindow.has(key));
  return lines.slice(0, MAX_VISIBLE_SIZE);
}

/** Whether newer lines exist than those shown. */
export const hasNewerLeft = (shown: Entries, all: Entries): boolean => shown.at(-1) !== all.at(-1);

export interface Trimmed {
  kept: Entries;
  dropped: Entries;
}

export function keepNewest(entries: Entries, count = MAX_VISIBLE_SIZE): Trimmed {
  const excess = entries.length - count;
  if (excess <= 0) return { kept: entries, dropped: [] };
  return { kept: entries.slice(excess), dropped: entries.slice(0, excess) };
}

/** Trims a paused transcript, keeping the paused window and the newest other lines. */
export function trimPaused(entries: Entries, window: Window): Trimmed {
  const shown = new Set(windowLines({ lines: entries, paused: true, pausedWindow: window }));
  let excess = entries.length - shown.size - MAX_VISIBLE_SIZE;
  if (excess <= 0) return { kept: entries, dropped: [] };
  const dropped: ChatLineEntry[] = [];
  const kept = entries.filter((entry) => {
    if (excess === 0 || shown.has(entry)) return true;
    excess--;
    dropped.push(entry);
    return false;
  });
  return { kept, dropped };
}

/** Merges two lists by when their entries came. Entries without an arrival, such as history, come first. */
export function mergeByArrival(
  first: Entries,
  second: Entries,
  getArrival: (key: string) => number | undefined,
): Entries {
  if (second.length === 0) return first;
  const merged: ChatLineEntry[] = [];
  const arrivalOf = (entry: ChatLineEntry) => getArrival(entry.key) ?? -1;
  let at = 0;
  for (const entry of second) {
    const arrival = arrivalOf(entry);
    for (let next = first[at]; next && arrivalOf(next) <= arrival; next = first[++at]) merged.push(next);
    merged.push(entry);
  }
  return [...merged, ...first.slice(at)];
}

/** The entry with another line, or none. An unchanged line keeps its entry, so that the list can skip its row. */
export function changeLine(entry: ChatLineEntry, line: ChatEvent | null): ChatLineEntry | null {
  if (line === entry.line) return entry;
  return line && { key: entry.key, line };
}

/** Maps or drops entries. Returns the same list when nothing changed. */
export function changeEntries(
  entries: Entries,
  change: (entry: ChatLineEntry) => ChatLineEntry | null,
): Entries {
  let hasChanged = false;
  const next: ChatLineEntry[] = [];
  for (const entry of entries) {
    const changed = change(entry);
    if (changed !== entry) hasChanged = true;
    if (changed) next.push(changed);
  }
  return hasChanged ? next : entries;
}
