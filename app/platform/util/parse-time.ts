/** Parses an ISO-8601 time into epoch milliseconds; null when it is missing or unparsable. */
export function parseTime(text: string | null | undefined): number | null {
  const time = Date.parse(text ?? '');
  return Number.isNaN(time) ? null : time;
}

/** Like `parseTime`, but 0 when the text is missing or unparsable. */
export const parseTimeOrZero = (text: string | null | undefined): number => parseTime(text) ?? 0;
