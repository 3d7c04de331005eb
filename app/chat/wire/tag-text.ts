const DECODED: Record<string, string> = { ':': ';', s: ' ', r: '\r', n: '\n' };
const ENCODED: Record<string, string> = { ';': '\\:', ' ': '\\s', '\\': '\\\\', '\r': '\\r', '\n': '\\n' };

/** Undoes the escapes of a tag's value. A backslash at the very end is dropped. */
export function decodeTag(value: string): string {
  if (!value.includes('\\')) return value;
  return value.replace(/\\([\s\S]?)/g, (_escape, char: string) => DECODED[char] ?? char);
}

export const encodeTag = (text: string): string =>
  text.replace(/[; \\\r\n]/g, (char) => ENCODED[char] ?? char);
