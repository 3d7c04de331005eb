/** Parses untrusted JSON; undefined when it is invalid. */
export function parseJson(text: string | null | undefined): unknown {
  try {
    return JSON.parse(text ?? '');
  } catch {
    return undefined;
  }
}

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Whether a value is a record whose every entry is accepted. */
export const isRecordOf = (value: unknown, accepts: (entry: unknown) => boolean): boolean =>
  isRecord(value) && Object.values(value).every(accepts);
