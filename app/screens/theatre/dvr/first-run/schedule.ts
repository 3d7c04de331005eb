import { isRecord } from '#app/platform';

/** Who gets the rewind hint, and until when. In epoch milliseconds. */
export interface DvrFtueSchedule {
  accountCreatedBefore: number;
  endsAt: number;
}

const parseTime = (text: unknown): number => (typeof text === 'string' ? Date.parse(text) : Number.NaN);

/** Reads the hint's flag. Null unless both dates parse. */
export function parseDvrFtueSchedule(value: unknown): DvrFtueSchedule | null {
  if (!isRecord(value)) return null;
  const accountCreatedBefore = parseTime(value.accountCreatedBefore);
  const endsAt = parseTime(value.endsAt);
  return Number.isNaN(accountCreatedBefore) || Number.isNaN(endsAt) ? null : { accountCreatedBefore, endsAt };
}

export const isWithinDvrFtueSchedule = (
  schedule: DvrFtueSchedule | null,
  accountCreatedAt: string | null,
  now: number,
): boolean =>
  schedule !== null && now < schedule.endsAt && parseTime(accountCreatedAt) < schedule.accountCreatedBefore;
