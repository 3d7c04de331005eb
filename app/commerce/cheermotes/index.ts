export { buildCheermoteArtIndex, type CheerTokenImage, resolveCheermoteTokenImages } from './art';
export {
  addBoughtZibs,
  useRefetchZibsBalance,
  useZibsBadgeRefresh,
  useZibsBalanceRefresh,
  useZibsBalanceSync,
  writeZibsBalance,
  ZIBS_BADGE_QUERY,
  ZIBS_BALANCE_QUERY,
} from './balance';
export { buildCheermoteImageUrl, buildTierImages, cheermoteScaleForPixelRatio } from './images';
export { isZibsLoadResolved, paletteLoadState, type ZibsLoadState, zibsLoadState } from './load-state';
export {
  type CheerOption,
  filterCheerOptionsByCheerMinimum,
  flattenCheermotes,
  getAmountColor,
  getReadableAmountColor,
  groupIntoFamilies,
  selectPaletteCheerOptions,
} from './options';
export { CHAT_CHEERMOTES_QUERY, type ChannelCheer, type CheerConfig } from './query';
export { buildSendCheerInput, type CheerRequest, SEND_CHEER_MUTATION } from './send';
export { type CheerMinimums, useCheerSettingsSync } from './settings';
export { encodeQuickCheerTapAmounts } from './tracking';
export {
  type CheerErrorType,
  type CheerRules,
  cheerAmountsIn,
  isErrorState,
  type TypedCheer,
  validateCheer,
  zibsCardCheerError,
} from './validation';
