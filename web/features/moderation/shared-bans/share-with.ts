/** Whether a channel shares its bans with each audience. */
export type ShareWithMap = Record<'ALL' | 'AFFILIATES' | 'PARTNERS' | 'MUTUAL_FOLLOWERS', boolean>;

/**
 * Builds a new object on each call, so callers don't share one map.
 */
const allSetTo = (isOn: boolean): ShareWithMap => ({
  ALL: isOn,
  AFFILIATES: isOn,
  PARTNERS: isOn,
  MUTUAL_FOLLOWERS: isOn,
});

export const allShareWithOn = (): ShareWithMap => allSetTo(true);
export const allShareWithOff = (): ShareWithMap => allSetTo(false);

export function toShareWithMap({
  shareWithTypes,
}: {
  shareWithTypes?: readonly string[] | null;
}): ShareWithMap {
  // "ALL" wins over whatever else is listed.
  if (shareWithTypes?.includes('ALL')) return allShareWithOn();
  // Other unknown types stay as extra keys set to true. ['PARTNERS', 'FRIENDS'] sets only
  // PARTNERS.
  const listed = (shareWithTypes ?? []).filter((type) => type !== 'FRIENDS');
  return { ...allShareWithOff(), ...Object.fromEntries(listed.map((type) => [type, true])) };
}
