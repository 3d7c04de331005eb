import { clock } from '#app/platform';
import type { ValueOf } from '#web/core-ui/theme';
import './pinned-cheer-colors.css';

const COLORS_CLASS = 'pinned-cheer-colors';
const LEVEL_NAMES = ['ONE', 'TWO', 'THREE', 'FOUR', 'FIVE', 'SIX', 'SEVEN', 'EIGHT'] as const;

export const PinnedCheerType = { Zibs: 'zibs', Leaderboard: 'zibs-leader' } as const;
export type PinnedCheerType = ValueOf<typeof PinnedCheerType>;

export type PinnedCheerLevelName = (typeof LEVEL_NAMES)[number] | 'UNKNOWN';

export interface PinnedCheerLevel {
  __typename: 'PinnedCheerLevel';
  id: string;
  name: PinnedCheerLevelName;
  minZibs: number;
  maxZibs: number;
  durationSeconds: number;
}

interface PushedLevel {
  name: string;
  min_zibs: number;
  max_zibs: number;
  duration_sec: number;
}

/** A chat message that a cheer has pinned for a time. */
export interface PinnedCheer {
  id: string;
  startsAt: string;
  endsAt?: string | null;
}

export const pinnedCheerLevelFromName = (text: string | null | undefined): PinnedCheerLevelName =>
  LEVEL_NAMES.find((name) => name === text) ?? 'UNKNOWN';

export const pinnedCheerLevelsFromPush = (levels: readonly PushedLevel[]): PinnedCheerLevel[] =>
  levels.map((level) => ({
    __typename: 'PinnedCheerLevel',
    id: level.name,
    name: pinnedCheerLevelFromName(level.name),
    minZibs: level.min_zibs,
    maxZibs: level.max_zibs,
    durationSeconds: level.duration_sec,
  }));

/** The time until a pin ends. Negative once it has ended; 0 for a pin without an end. */
export const pinnedCheerRemainingMs = ({ endsAt }: PinnedCheer): number =>
  endsAt ? Date.parse(endsAt) - clock().now() : 0;

/** The percentage of a pin's time that is left, not clamped; 0 for a pin without an end or a duration. */
export function pinnedCheerRemainingPercent(pin: PinnedCheer): number {
  const durationMs = pin.endsAt ? Date.parse(pin.endsAt) - Date.parse(pin.startsAt) : 0;
  return durationMs ? (pinnedCheerRemainingMs(pin) / durationMs) * 100 : 0;
}

const twoDigits = (value: number) => String(value).padStart(2, '0');

/** Formats a remaining time as "4:05", or from an hour on as "1:02:03". */
export function formatPinnedCheerRemaining(ms: number): string {
  const total = ms > 0 ? Math.floor(ms / 1000) : 0;
  const hours = Math.floor(total / 3600);
  const minutes = Math.floor((total % 3600) / 60);
  const seconds = twoDigits(total % 60);
  return hours > 0 ? `${hours}:${twoDigits(minutes)}:${seconds}` : `${minutes}:${seconds}`;
}

/** The classes for a pin's colours. An unknown level has the colours of level one. */
export function pinnedCheerColorClasses(level?: PinnedCheerLevelName | null): [base: string, level: string] {
  const name = !level || level === 'UNKNOWN' ? 'ONE' : level;
  return [COLORS_CLASS, `${COLORS_CLASS}-level-${name.toLowerCase()}`];
}

/** A copy of the list without the first pin that has the id. */
export function withoutPinnedCheer<Pin extends { id: string }>(pins: readonly Pin[], id: string): Pin[] {
  const index = pins.findIndex((pin) => pin.id === id);
  return pins.filter((_pin, at) => at !== index);
}
