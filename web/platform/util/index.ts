export {
  channelDashboardUrl,
  channelPointsDashboardUrl,
  dashboardUrl,
  isDashboardSite,
  siteUrl,
} from './addresses';
export {
  MODAL_BACKDROP_CLASS,
  MODAL_DESCRIPTION_ID,
  MODAL_ROOT_HEADER_ID,
  PLAYER_SETTINGS_BUTTON_ID,
} from './dom-names';
export { formatShortDuration, parseShortDuration } from './durations';
export { HelpArticle, helpArticleUrl } from './help-articles';
export { buildImageSrcSet } from './image-src-set';
export { randomInt, randomPick } from './random';
export { capitalizeForEnglish, formatDisplayNameWithLogin, isAsciiOnly } from './text';
export { type DataAttributes, isGreaterUnlessFlagged, isString, pickDataAttributes, times } from './values';
export { type GraphQLConfig, type QueryData, withGraphQL } from './with-graphql';
