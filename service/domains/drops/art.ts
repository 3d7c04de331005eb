/*
 * Draws the reward pictures as SVG fragments on a 72 by 72 canvas. `pictures.drop` takes the art
 * name that a catalogue reward puts in its thumbnail URL and chooses between a generated creature,
 * a generated stamp and a fixed item. The generators vary colour and parts by number, so a new hue
 * or day needs no new drawing. An unknown name gives null.
 */
import type { Drawing, Picture } from '../../part';

const square = (body: string): Drawing => ({ width: 72, height: 72, body });
/**
 * Puts the body after the background, since SVG paints later shapes over earlier ones.
 */
const tile = (color: string, body: string) => `<rect width="72" height="72" rx="14" fill="${color}"/>${body}`;

const LANTERN = `<path d="M28 18a8 8 0 0 1 16 0" fill="none" stroke="#ffd77a" stroke-width="3"/>
<path d="M24 18h24l4 8H20ZM20 54h32v7H20Z" fill="#e0a030"/><path d="M23 26h26v28H23Z" fill="#fff1bf"/>
<path d="M36 30q9 10 6 16a6.5 6.5 0 0 1-12 0q-3-6 6-16Z" fill="#ff7a2e"/>`;

/**
 * Keyed by the art names that the catalogue uses. A `Map` finds only its own entries, so a
 * requested name such as `constructor` isn't mistaken for a picture.
 */
const ITEMS = new Map(
  Object.entries({
    cape: tile(
      '#12455c',
      '<path d="M27 15h18l14 42q-23 8-46 0Z" fill="#f0644a"/><path d="M33 22h6l5 39H28Z" fill="#b93e2c"/><circle cx="36" cy="20" r="5" fill="#ffd77a"/>',
    ),
    blade: tile(
      '#2b2f63',
      '<path d="m58 14-3 13-22 20-8-8 20-22Z" fill="#9ff0ea"/><path d="m20 36 16 16M27 45 16 56" stroke="#e0a030" stroke-width="6" stroke-linecap="round"/>',
    ),
    wheel: tile(
      '#0f5a52',
      '<g fill="none" stroke="#ffd77a" stroke-width="4" stroke-linecap="round"><circle cx="36" cy="36" r="16"/><path d="M36 12v48M12 36h48M19 19l34 34M53 19 19 53"/></g>',
    ),
    helmet: tile(
      '#5a2340',
      '<path d="M14 40a22 23 0 0 1 44 0v15H22q-8-4-8-15Z" fill="#f4f1ea"/><path d="M32 32h26v13H38q-6-3-6-13Z" fill="#2a9fd6"/>',
    ),
    crate: tile(
      '#4a3a23',
      '<path d="M16 18h40v38H16Z" fill="#d79a4e"/><path d="M16 18h40v38H16Zl40 38" fill="none" stroke="#8f5a22" stroke-width="5"/>',
    ),
    crown: tile('#4b2a86', '<path d="m13 24 13 12 10-19 10 19 13-12-5 30H18Z" fill="#ffd23f"/>'),
    cloud: tile(
      '#3f8fe0',
      '<path d="M22 50a10 10 0 0 1 0-20 15 15 0 0 1 28 1 9.5 9.5 0 0 1 0 19Z" fill="#fff"/>',
    ),
    orb: '<circle cx="36" cy="36" r="28" fill="#39307f"/><path d="M42 18a19 19 0 1 0 12 28 17 17 0 0 1-12-28Z" fill="#ffe9a3"/><circle cx="50" cy="29" r="3" fill="#fff"/>',
  }),
);

/**
 * Hues in degrees for the creature variants. The name between `creature/` and the stage number
 * must be one of these.
 */
const HUES = new Map(
  Object.entries({ ember: 18, spark: 48, moss: 110, frost: 180, tide: 210, dusk: 270, rose: 335 }),
);

/** A pebble with eyes, which grows antlers and then wings. Without a background, so that it has a silhouette. */
function creature(hue: number, stage: number): string {
  // One hue in three lightnesses keeps a creature's parts matched: 18 gives a skin of `hsl(18 72%
  // 56%)`, with 36% for the dark parts and 84% for the light ones.
  const [skin, dark, light] = [56, 36, 84].map((lightness) => `hsl(${hue} 72% ${lightness}%)`);
  const wings = `<path d="M20 44Q0 40 3 20q14 4 21 14M52 44q20-4 17-24-14 4-21 14" fill="${light}"/>`;
  const antlers = `<path d="M28 26 23 8m3 10-9-3M44 26l5-18m-3 10 9-3" stroke="${dark}" stroke-width="4" stroke-linecap="round"/>`;
  const feeler = `<path d="M36 24v-9" stroke="${dark}" stroke-width="3"/><circle cx="36" cy="13" r="5" fill="${dark}"/>`;
  // Stage 1 has the feeler, stage 2 antlers instead, and stage 3 antlers and wings. These come
  // before the body so that it covers their inner ends. A missing stage becomes NaN, which fails
  // both comparisons and draws stage 1.
  return `${stage > 2 ? wings : ''}${stage > 1 ? antlers : feeler}
<path d="M23 58h9v9h-9ZM40 58h9v9h-9Z" fill="${dark}"/><rect x="14" y="22" width="44" height="40" rx="19" fill="${skin}"/>
<ellipse cx="36" cy="53" rx="12" ry="7" fill="${light}"/><circle cx="28" cy="38" r="3.5" fill="#1d1b2e"/>
<circle cx="44" cy="38" r="3.5" fill="#1d1b2e"/>`;
}

/**
 * The hue moves 47 degrees a day, from 47 on day 1 to 329 on day 7, so a week's stamps differ in
 * colour. The small circle moves right with it, from x 24 to 48.
 */
const stamp = (day: number) =>
  tile(
    `hsl(${day * 47} 55% 38%)`,
    `<path d="M16 14h40v44H16Z" fill="#fff8e8" stroke="#fff8e8" stroke-width="5" stroke-dasharray="4 4"/>
<path d="M21 19h30v34H21Z" fill="hsl(${day * 47} 70% 74%)"/><circle cx="${20 + day * 4}" cy="29" r="4" fill="#fff"/>
<path d="m21 53 10-17 7 9 5-5 8 13Z" fill="hsl(${day * 47} 55% 30%)"/>`,
  );

export const pictures: Record<string, Picture> = {
  'creator-badge': () => square(tile('#27305e', LANTERN)),
  drop(name) {
    // `creature/ember-2` splits into `creature`, `ember` and `2`, and `stamp/3` into `stamp` and
    // `3`. Fixed items are looked up by the whole name instead.
    const [kind = '', variant = '', stage] = name.split(/[/-]/);
    const hue = kind === 'creature' ? HUES.get(variant) : undefined;
    if (hue !== undefined) return square(creature(hue, Number(stage)));
    const body = kind === 'stamp' ? stamp(Number(variant) || 1) : ITEMS.get(name);
    return body ? square(body) : null;
  },
};
