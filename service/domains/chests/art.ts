/** The chest as plain shapes. The stills are SVGs of them; `tools/art/chests.ts` draws them into the clips. */
import type { Shape } from '../../images/shapes';

const LOOKS = {
  premium: { wood: '#8a4a1f', shade: '#5e2f12', metal: '#ffc247' },
  free: { wood: '#4f5d78', shade: '#343e54', metal: '#d9e0ec' },
};
export type Look = keyof typeof LOOKS;

/** The closed chest's size in its own units. Its origin is its centre. */
const CHEST_HEIGHT = 97;
const LIGHT = '#fff3c4';

interface Pose {
  x: number;
  y: number;
  height: number;
  /** The angle in radians. */
  tilt?: number;
  /** How far the lid is open, from 0 to 1. */
  openness?: number;
}

export function chest(look: Look, { x, y, height, tilt = 0, openness = 0 }: Pose): Shape[] {
  const { wood, shade, metal } = LOOKS[look];
  const scale = height / CHEST_HEIGHT;
  const [cos, sin] = [Math.cos(tilt) * scale, Math.sin(tilt) * scale];
  const shape = (path: string, fill: string, lift = 0, opacity = 1): Shape => ({
    path,
    fill,
    opacity,
    matrix: [cos, sin, -sin, cos, x + sin * lift, y - cos * lift],
  });
  const lift = 13 * openness;
  return [
    shape('M-48-26h96v24h-96Z', LIGHT, 0, openness),
    shape('M-53-7v-13q0-28 28-28h50q28 0 28 28v13Z', wood, lift),
    shape('M-38-7v-38l12-3v41Zm64 0v-41l12 3v38ZM-53-14h106v8h-106Z', metal, lift),
    shape('M-53-6h106v46q0 8-8 8h-90q-8 0-8-8Z', wood),
    shape('M-53 30h106v10q0 8-8 8h-90q-8 0-8-8Z', shade),
    shape('M-38-6h12v54h-12Zm64 0h12v54h-12ZM-12-8h24v20q0 8-12 12q-12-4-12-12Z', metal),
    shape('M0 0l6 8l-6 8l-6-8Z', shade),
    shape('M-46-6l-22-30h30l8 30Zm36 0l-6-44h32l-6 44Zm40 0l8-30h30l-22 30Z', LIGHT, 0, 0.55 * openness),
  ];
}

const ARRANGEMENTS = {
  single: { width: 540, height: 540, chestHeight: 282, midLine: 339, offsets: [0] },
  multi: { width: 900, height: 480, chestHeight: 175, midLine: 286, offsets: [-230, 0, 230] },
};
export type Arrangement = keyof typeof ARRANGEMENTS;

export const CLIP_SECONDS = { idle: 2, open: 4 };
export type Clip = keyof typeof CLIP_SECONDS;

const clamp = (value: number) => Math.min(1, Math.max(0, value));

/** One frame of a clip. Both clips begin with the still. */
export function frame(look: Look, arrangement: Arrangement, clip: Clip, progress: number): Shape[] {
  const { chestHeight, midLine, width, offsets } = ARRANGEMENTS[arrangement];
  return offsets.flatMap((offset, index) => {
    const pose = { x: width / 2 + offset, y: midLine, height: chestHeight };
    if (clip === 'idle') {
      const wobble = clamp((progress - 0.15 * index) / 0.5);
      const tilt = 0.09 * Math.sin(wobble * 4 * Math.PI) * Math.sin(wobble * Math.PI);
      return chest(look, { ...pose, tilt });
    }
    const shake = clamp(progress / (0.55 + 0.08 * index));
    const openness = 1 - (1 - clamp((progress - 0.55 - 0.08 * index) / 0.12)) ** 3;
    return chest(look, {
      ...pose,
      // Shrinks, so that the raised lid stays inside the banner.
      height: chestHeight * (1 - 0.1 * shake),
      y: midLine + 0.05 * chestHeight * shake,
      tilt: 0.13 * shake * Math.sin(shake * shake * 16 * Math.PI),
      openness,
    });
  });
}

/** Every look in every arrangement, with the start of its assets' names. */
export const PROMPTS = (['premium', 'free'] as const).flatMap((look) =>
  (['single', 'multi'] as const).map((arrangement) => ({
    look,
    arrangement,
    stem: `${look === 'premium' ? 'premium-' : ''}emote-chest-${arrangement}`,
    ...ARRANGEMENTS[arrangement],
  })),
);

export const CLIPS = PROMPTS.flatMap((prompt) =>
  (['idle', 'open'] as const).map((clip) => ({
    ...prompt,
    clip,
    file: `${prompt.stem}-${clip}-${prompt.width}x${2 * prompt.height}-v2AND.webm`,
  })),
);
