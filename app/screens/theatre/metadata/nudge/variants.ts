/**
 * The list is the source for both the type and the random pick, so a variant added here enters the
 * draw at once.
 */
export const FOLLOW_CALLOUT_VARIANTS = ['variant_a', 'variant_b', 'variant_c', 'variant_d'] as const;
export type FollowCalloutVariant = (typeof FOLLOW_CALLOUT_VARIANTS)[number];

const FOLLOW_CALLOUT_EMOTE_VARIANT = 'variant_b';

/** Whether the variant's header shows the channel's emotes. */
export const isEmoteCompositionVariant = (variant: FollowCalloutVariant | null): boolean =>
  variant === FOLLOW_CALLOUT_EMOTE_VARIANT;

/**
 * Math.random stays below 1, so the index runs from 0 to 3.
 */
export const pickRandomFollowCalloutVariant = (): FollowCalloutVariant =>
  FOLLOW_CALLOUT_VARIANTS[Math.floor(Math.random() * FOLLOW_CALLOUT_VARIANTS.length)] ?? 'variant_a';
