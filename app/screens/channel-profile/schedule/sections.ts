import type { IntlShape } from 'react-intl';
import { createMidnights, toPhoneTime } from '#app/platform';
import { messages } from './messages';
import type { ScheduleSegment, ScheduleVideo } from './query';

const DAY_MS = 86_400_000;
const UNDATED = 'undated';

const NEAR_DAYS = new Map([
  [-1, messages.yesterday],
  [0, messages.today],
  [1, messages.tomorrow],
]);

/** A segment whose start is known to parse. */
export type ListedSegment = ScheduleSegment & { startAt: string };

export type ScheduleItem =
  { kind: 'segment'; segment: ListedSegment } | { kind: 'video'; video: ScheduleVideo };

export interface ScheduleSection {
  key: string;
  title: string;
  isFirst: boolean;
  showsNextStreamHeader: boolean;
  data: ScheduleItem[];
}

interface SegmentDay {
  key: string;
  date: number;
  segments: ListedSegment[];
}

interface PastDay {
  key: string;
  date: number | null;
  videos: ScheduleVideo[];
}

const startOf = ({ startAt }: ListedSegment) => Date.parse(startAt);

/** Names the local day of a time. A text that doesn't parse is its own key. */
export function scheduleDayKey(time: string, midnightOf = createMidnights()): string {
  const parsed = Date.parse(time);
  return Number.isNaN(parsed) ? time : String(midnightOf(parsed));
}

function isListed(segment: ScheduleSegment, now: number): segment is ListedSegment {
  const start = Date.parse(segment.startAt ?? '');
  const hasEnded = toPhoneTime(segment.endAt ? Date.parse(segment.endAt) : start) < now;
  return !segment.isCancelled && !Number.isNaN(start) && !hasEnded;
}

/** The segments that are under way or still to come, by day, earliest first. */
export function groupScheduleSegments(
  segments: readonly ScheduleSegment[],
  now: number,
  midnightOf = createMidnights(),
): SegmentDay[] {
  const days = new Map<string, SegmentDay>();
  for (const segment of segments) {
    if (!isListed(segment, now)) continue;
    const key = scheduleDayKey(segment.startAt, midnightOf);
    const day = days.get(key) ?? { key, date: startOf(segment), segments: [] };
    day.segments.push(segment);
    days.set(key, day);
  }
  for (const day of days.values()) day.segments.sort((a, b) => startOf(a) - startOf(b));
  return [...days.values()].sort((a, b) => a.date - b.date);
}

/** Videos by the day they were published: those without one first, then the earliest day. */
export function groupPastBroadcasts(
  videos: readonly ScheduleVideo[],
  midnightOf = createMidnights(),
): PastDay[] {
  const days = new Map<string, PastDay>();
  for (const video of videos) {
    const publishedAt = video.publishedAt ?? '';
    const date = Date.parse(publishedAt);
    const group = Number.isNaN(date)
      ? { key: UNDATED, date: null }
      : { key: scheduleDayKey(publishedAt, midnightOf), date };
    const day: PastDay = days.get(group.key) ?? { ...group, videos: [] };
    day.videos.push(video);
    days.set(day.key, day);
  }
  return [...days.values()].sort((a, b) => (a.date ?? -Infinity) - (b.date ?? -Infinity));
}

export const orderScheduleSections = (
  first: readonly Omit<ScheduleSection, 'isFirst'>[],
  second: readonly Omit<ScheduleSection, 'isFirst'>[],
): ScheduleSection[] => [...first, ...second].map((section, index) => ({ ...section, isFirst: index === 0 }));

function dayTitle(
  { formatMessage, formatDate, locale }: IntlShape,
  date: number,
  /** How long after the last midnight that day begins. */
  distanceMs: number,
): string {
  // Rounded, since a day on which the clocks change isn't 24 hours long.
  const near = NEAR_DAYS.get(Math.round(distanceMs / DAY_MS));
  if (near) return formatMessage(near);
  const day = formatDate(date, { weekday: 'long', month: 'long', day: 'numeric' });
  // Many languages write days in small letters, but not at the start of a heading.
  return day.charAt(0).toLocaleUpperCase(locale) + day.slice(1);
}

/** One timeline: the past broadcasts, then what is to come. */
export function scheduleSections(
  intl: IntlShape,
  { segments, videos }: { segments: readonly ScheduleSegment[]; videos: readonly ScheduleVideo[] },
  now: number,
): ScheduleSection[] {
  const midnightOf = createMidnights();
  const titleOf = (date: number) => dayTitle(intl, date, midnightOf(date) - midnightOf(now));
  return orderScheduleSections(
    groupPastBroadcasts(videos, midnightOf).map((day) => ({
      key: `past-broadcast-${day.key}`,
      title: day.date === null ? intl.formatMessage(messages.undated) : titleOf(day.date),
      showsNextStreamHeader: false,
      data: day.videos.map((video) => ({ kind: 'video', video })),
    })),
    groupScheduleSegments(segments, now, midnightOf).map((day, index) => ({
      key: day.key,
      title: titleOf(day.date),
      showsNextStreamHeader: index === 0,
      data: day.segments.map((segment) => ({ kind: 'segment', segment })),
    })),
  );
}
