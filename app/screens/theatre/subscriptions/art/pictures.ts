/*
 * Gives the still pictures their own names for the index to export.
 */
import pictures from './documents/pictures';

export const THANKS_GLOW_PNG = pictures.glow;
export const KERNEL_1_PNG = pictures.kernel;
export const DEFAULT_BADGE_PNG = pictures.defaultBadge;
