export const clampFraction = (value: number, max = 1): number => Math.max(0, Math.min(value, max));

export const percent = (fraction: number): `${number}%` => `${fraction * 100}%`;
