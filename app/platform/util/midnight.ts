const MINUTE_MS = 60_000;
/** Time zones change their offset from UTC on the quarter of an hour. */
const QUARTER_MS = 15 * MINUTE_MS;

export type MidnightOf = (timeMs: number) => number;

/**
 * Returns a function that gives the local midnight before a time; NaN for an invalid one. Create it anew for each list: it
 * keeps to the time zone that the phone is in now. `Date` by itself keeps to the one in which the app has started, because React
 * Native never tells its engine of another.
 */
export function createMidnights(): MidnightOf {
  const format = new Intl.DateTimeFormat('en-US', {
    year: 'numeric',
    month: 'numeric',
    day: 'numeric',
    hour: 'numeric',
    minute: 'numeric',
    hourCycle: 'h23',
  });
  const read = (timeMs: number) => {
    const [month = 0, day = 0, year = 0, hour = 0, minute = 0] = (
      format.format(timeMs).match(/\d+/g) ?? []
    ).map(Number);
    const date = Date.UTC(year, month - 1, day);
    // Some engines call midnight "24".
    const sinceMidnight = ((hour % 24) * 60 + minute) * MINUTE_MS;
    return { date, offsetMs: date + sinceMidnight - Math.floor(timeMs / MINUTE_MS) * MINUTE_MS };
  };
  const midnights = new Map<number, number>();
  return (timeMs) => {
    if (Number.isNaN(timeMs)) return Number.NaN;
    const quarter = Math.floor(timeMs / QUARTER_MS);
    let midnight = midnights.get(quarter);
    if (midnight === undefined) {
      const { date } = read(timeMs);
      // By the date alone: the clocks can change during the day.
      midnight = date - read(date - read(date).offsetMs).offsetMs;
      midnights.set(quarter, midnight);
    }
    return midnight;
  };
}
