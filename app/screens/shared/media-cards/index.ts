export {
  buildFollowingCardProperties,
  FOLLOWING_CARD_IMPRESSION_THRESHOLD,
  type FollowingCard,
  ITEM_CLICK_EVENT,
  ITEM_DISPLAY_EVENT,
} from './card-analytics';
export {
  BOX_ART_ASPECT,
  boxArtRequestWidth,
  boxArtUrl,
  fillImageTemplate,
  vodThumbnailSources,
  vodThumbnailUrl,
} from './image-templates';
export {
  CATEGORY_LIST_INITIAL_NUM_TO_RENDER,
  CATEGORY_LIST_MAX_TO_RENDER_PER_BATCH,
  CATEGORY_LIST_WINDOW_SIZE,
  CATEGORY_SPINNER_DELAY_MS,
  type CategoryKey,
  categoryGameVariables,
  clearFilters,
  firstPageFailure,
  lastEdgeCursor,
  nextPageCursor,
  readPastEmptyPages,
  toRows,
  uniqueNodes,
  useCategoryLoadErrorSnackbar,
  useLoadWhileEmpty,
  useRefreshControlState,
  useReportFirstPageFailure,
  useSingleFlightLoadMore,
} from './list-helpers';
export { MediaCard } from './media-card';
export type { MediaCardOption } from './media-card-options';
export { useMediaCardText } from './media-card-text';
export { resumeFraction } from './resume-fraction';
export {
  doesStreamContainSexualThemes,
  isVerticalOnlyThumbnail,
  rowThumbnailSource,
  type StreamPreviews,
  useRowThumbnail,
} from './stream-thumbnail';
export { ThumbnailPicture } from './thumbnail-picture';
