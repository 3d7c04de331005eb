import type { EventFilter } from './sentry';

const REPEATS_IN_FULL = 10;
const MAX_COUNTED = 200;
const occurrences = new Map<string, number>();

/** Samples an error in a loop, so that it doesn't flood the service: its first reports all go out, then every tenth. */
export const errorSampling: EventFilter = ({ exception, message }) => {
  const { type, value } = exception?.values[0] ?? {};
  const key = `${type}: ${value ?? message}`;
  const count = (occurrences.get(key) ?? 0) + 1;
  if (count === 1 && occurrences.size >= MAX_COUNTED) occurrences.clear();
  occurrences.set(key, count);
  return { drop: count > REPEATS_IN_FULL && count % 10 !== 0 };
};
