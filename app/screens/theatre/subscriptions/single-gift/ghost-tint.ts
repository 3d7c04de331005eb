/** A colour under the hard-light blend, over black in the light appearance and over white in the dark one. */
export function resolveGhostTileTint(color: string, appearance: string): string {
  const isLight = appearance === 'light';
  const digits = color.trim().replace(/^#/, '');
  const hex = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits;
  if (!/^[0-9a-f]{6}$/i.test(hex)) return isLight ? '#000000' : '#ffffff';
  return `#${hex.replace(/../g, (pair) => {
    const doubled = 2 * Number.parseInt(pair, 16);
    const blended = isLight ? Math.max(0, doubled - 255) : Math.min(255, doubled);
    return blended.toString(16).padStart(2, '0');
  })}`;
}
