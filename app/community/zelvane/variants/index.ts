export {
  getCondensedZelvaneVariantColors,
  getZelvaneVariantColors,
  progressFillOpacity,
  SHARED_ZELVANE_TITLE_FILL,
  type ZelvaneVariantColors,
} from './colors';
export { MYTHIC_EMOTE_UNLOCK_COUNT, resolveZelvaneVariant, type ZelvaneVariant } from './resolve';
