/** Picks the two emotes of the clip shelf, different ones if it can. A `fraction` in [0, 1) always gives the same pair. */
export function channelProfileShelfEmoteIDs(
  sets: readonly (readonly string[])[],
  fraction: number,
): [string | undefined, string | undefined] {
  const setIndex = Math.floor(fraction * sets.length);
  const firstSet = sets[setIndex] ?? [];
  const secondSet = sets[(setIndex + 1) % sets.length] ?? [];
  const first = Math.floor(fraction * firstSet.length);
  const second =
    sets.length === 1
      ? (first + 1) % secondSet.length
      : Math.floor(((fraction + 0.5) % 1) * secondSet.length);
  return [firstSet[first], secondSet[second]];
}
