const VERSION = /^\s*(\d+)\.(\d+)(?:\.(\d+))?/;

/** "26.04 (1234)" becomes "26.4.0"; a text that doesn't begin with a version becomes "". */
export function toSemverAppVersion(version: string | null | undefined): string {
  const match = VERSION.exec(version ?? '');
  if (!match) return '';
  // Kept as text: a part may have more digits than a number holds.
  return [match[1], match[2], match[3] ?? '0'].map((part) => part?.replace(/^0+(?=\d)/, '')).join('.');
}
