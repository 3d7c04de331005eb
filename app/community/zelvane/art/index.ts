export { loadCoinAnimation } from './coin';
export {
  COMMUNITY_ICON_URI,
  MARQUEE_GOLD_COIN_URI,
  MYTHIC_ICON_URI,
  SHARED_CONTRIBUTION_CROWN_URI,
} from './generated/icons';
export {
  cheerImageURL,
  emoteImageUrl,
  trainImageURL,
  zelvaneChestImageURL,
  zelvaneGiftImageURL,
} from './images';
export {
  AURA_SIZE,
  Aura,
  SHARED_SPRITE_SIZE,
  SharedSprite,
  Sparkle,
  ZELVANE_SPARKLE_ASPECT_RATIO,
} from './layers';
export { CheckPip, CirclePip } from './pips';
