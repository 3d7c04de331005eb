/*
 * Checks how segments and videos are filtered, sorted and grouped into days around a fixed noon in
 * May 2030. One test covers a mixed list with gaps and unreadable dates, the other where the
 * boundary between two days falls.
 */
import { createIntl } from 'react-intl';
import { expect, it, vi } from 'vitest';
import type { ScheduleSegment, ScheduleVideo } from './query';
import { scheduleSections } from './sections';

const intl = createIntl({ locale: 'en' });
/**
 * Months count from zero, so 4 is May. The parts are read as local time, which keeps the expected
 * days the same in whatever zone the tests run.
 */
const at = (day: number, hour: number, minute = 0) => new Date(2030, 4, day, hour, minute).toISOString();
const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
const NOW = Date.parse(at(15, 12));

const segment = (id: string, startAt: string, more = {}) => ({ id, startAt, ...more }) as ScheduleSegment;
const video = (id: string, publishedAt: string | null) => ({ id, publishedAt }) as ScheduleVideo;

it('scheduleSections lists past broadcasts, then what is under way or to come, by local day', () => {
  // The input is deliberately out of order. Against noon on the 15th, "ended" finished a minute
  // ago and "started-without-end" began an hour ago, so neither is listed, while "under-way" runs
  // until one o'clock.
  const segments = [
    segment('later', at(17, 0, 1)),
    segment('before-midnight', at(16, 23, 59)),
    segment('morning', at(16, 9)),
    segment('under-way', at(15, 11), { endAt: at(15, 13) }),
    segment('junk-end', at(15, 10), { endAt: 'soon' }),
    segment('ended', at(15, 10), { endAt: at(15, 11, 59) }),
    segment('started-without-end', at(15, 11)),
    segment('cancelled', at(16, 10), { isCancelled: true }),
    segment('junk-start', 'soon'),
  ];
  const videos = [
    video('new', at(14, 20)),
    video('undated', null),
    video('old', at(12, 20)),
    video('junk', '?'),
  ];

  const sections = scheduleSections(intl, { segments, videos }, NOW);

  // Videos without a readable date share a heading at the top. The dated days follow from old to
  // new, and rows within a day go by their start.
  expect(
    sections.map(({ title, data }) => [
      title,
      ...data.map((item) => (item.kind === 'video' ? item.video : item.segment).id),
    ]),
  ).toEqual([
    ['Past Broadcasts', 'undated', 'junk'],
    ['Sunday, May 12', 'old'],
    ['Yesterday', 'new'],
    ['Today', 'junk-end', 'under-way'],
    ['Tomorrow', 'morning', 'before-midnight'],
    ['Friday, May 17', 'later'],
  ]);
  // The next-stream header belongs to the first day that has an announced stream, here "Today" at
  // index 3, and not to the first section.
  expect(sections.filter(({ isFirst }) => isFirst)).toEqual([sections[0]]);
  expect(sections.filter(({ showsNextStreamHeader }) => showsNextStreamHeader)).toEqual([sections[3]]);
});

it('scheduleSections goes by the time zone that the phone is in now, not by the one in which its engine began', () => {
  const tokyoMs = 9 * HOUR_MS;
  // Stands in for resetting a date to local midnight, with Tokyo's offset of nine hours: 16:00 UTC
  // on the 15th gives 15:00 UTC, when the 16th begins there. It returns the number and leaves the
  // Date unchanged, so the result has to be taken from the return value.
  vi.spyOn(Date.prototype, 'setHours').mockImplementation(function (this: Date) {
    return Math.floor((this.getTime() + tokyoMs) / DAY_MS) * DAY_MS - tokyoMs;
  });
  const segments = [segment('tonight', at(15, 23)), segment('after-midnight', at(16, 1))];
  const sections = scheduleSections(intl, { segments, videos: [] }, NOW);
  expect(sections.map(({ title, data }) => [title, data.length])).toEqual([
    ['Today', 1],
    ['Tomorrow', 1],
  ]);
});
