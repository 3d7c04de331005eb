import { endpoints } from '#app/platform';
import type { PageTheme } from '#web/platform';
import type { DensityMap } from './sources';

export interface ModifiableEmote {
  id: string;
  token: string;
  setID: string;
  displayName?: string | null;
  srcSet?: string | null;
  isLocked?: boolean;
}

const MODIFIER_NAMES: ReadonlyMap<string, string> = new Map([
  ['BLACK_WHITE', 'Greyscale'],
  ['HORIZONTAL_FLIP', 'Horizontal Flip'],
  ['SUNGLASSES', 'Sunglasses'],
  ['THINKING', 'Thinking'],
  ['SQUISHED', 'Squished'],
]);

/** A modifier's name for viewers; empty for an unknown modifier. */
export const emoteModifierName = (modifier: string): string => MODIFIER_NAMES.get(modifier) ?? '';

/** The variant of an emote for a modifier's code; without a code, the emote itself. */
export function withEmoteModifier(emote: ModifiableEmote, code?: string | null): ModifiableEmote {
  if (!code) return emote;
  const { id, token, setID, displayName, srcSet, isLocked } = emote;
  const modified = (text: string) => `${text}_${code}`;
  return {
    id: modified(id),
    token: modified(token),
    setID: modified(setID),
    displayName: displayName && modified(displayName),
    // Only the path segment: the id "2" also occurs in "/v2/", "2.0" and "2x".
    srcSet: srcSet?.split(`/${id}/`).join(`/${modified(id)}/`),
    isLocked,
  };
}

/** The picture of the automatic reward that unlocks a modifier, in the colour that stands out in the theme. */
export function automaticRewardImageSources(
  reward: { name: string },
  theme: PageTheme = 'light',
): DensityMap {
  const name = emoteModifierName(reward.name).toLowerCase().replace(' ', '-');
  const base = `${endpoints().staticAssets}/automatic-reward-images/${name}-${theme === 'dark' ? 'light' : 'dark'}`;
  return { '1x': `${base}-1.png`, '2x': `${base}-2.png`, '4x': `${base}-4.png` };
}
