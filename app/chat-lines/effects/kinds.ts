import { createStorageKey } from '#app/storage';

export const AnimationType = {
  RainbowEclipse: 'rainbow-eclipse',
  Simmer: 'simmer',
  CosmicAbyss: 'cosmic-abyss',
  None: 'none',
} as const;
export type AnimationType = (typeof AnimationType)[keyof typeof AnimationType];
export type MessageEffectKind = Exclude<AnimationType, 'none'>;

export const EMOTE_PARTY_BAND_HEIGHT = 32;
export const RAINBOW_ECLIPSE_RING_WIDTH = 4;

/** The room that each effect reserves around its message. */
export const MESSAGE_EFFECT_LAYOUT = {
  'cosmic-abyss': { paddingTop: 16, paddingBottom: 16, paddingHorizontal: 8 },
  'rainbow-eclipse': { paddingTop: 8, paddingBottom: 8, paddingHorizontal: 8 },
  simmer: { paddingTop: EMOTE_PARTY_BAND_HEIGHT, paddingBottom: 4, paddingHorizontal: 8 },
} satisfies Record<MessageEffectKind, object>;

const TYPES = Object.values(AnimationType);

export const getAnimationType = (animationId: string | null | undefined): AnimationType =>
  TYPES.find((type) => type === animationId) ?? AnimationType.None;

/** The viewer's switch for the animation of all message effects. */
export const chatMessageEffectsAnimated = createStorageKey('chatMessageEffectsAnimated', true);

/** The effect to render for a message, or null. A deleted or hidden message loses its effect. */
export function messageEffectOf(message: {
  animationId?: string;
  deleted?: boolean;
  hidden?: boolean;
}): MessageEffectKind | null {
  if (!message.animationId || message.deleted || message.hidden) return null;
  const type = getAnimationType(message.animationId);
  return type === AnimationType.None ? null : type;
}
