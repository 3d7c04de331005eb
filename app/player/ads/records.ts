import { isRecord, parseJson } from '#app/platform';

/** Defensive readers for ad metadata, which is untrusted JSON. */
export type JsonRecord = Record<string, unknown>;

export const asRecord = (value: unknown): JsonRecord => (isRecord(value) ? value : {});

export const asRecords = (value: unknown): JsonRecord[] => (Array.isArray(value) ? value.map(asRecord) : []);

export const asText = (value: unknown): string => (typeof value === 'string' ? value : '');

/** Reads a number, also one written as text. */
export function asNumber(value: unknown): number | undefined {
  const number = typeof value === 'string' && value.trim() !== '' ? Number(value) : value;
  return typeof number === 'number' && Number.isFinite(number) ? number : undefined;
}

/** Parses the JSON text of a record; undefined for any other text. */
export function parseRecord(text: string): JsonRecord | undefined {
  const value = parseJson(text);
  return isRecord(value) ? value : undefined;
}

export function parseBase64Record(text: string): JsonRecord | undefined {
  try {
    const bytes = [...atob(text)].map((byte) => `%${byte.charCodeAt(0).toString(16).padStart(2, '0')}`);
    return parseRecord(decodeURIComponent(bytes.join('')));
  } catch {
    return undefined;
  }
}
