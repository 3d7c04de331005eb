/** A whole number from `min` to `max`, both included. */
export function randomInt(max: number, min = 0): number {
  if (min > max) return randomInt(min, max);
  return min + Math.floor(Math.random() * (max - min + 1));
}

export const randomPick = <T>(list: readonly T[]): T | undefined => list[randomInt(list.length - 1)];
