export {
  DropsHighlightContext,
  type DropsHighlightValue,
  DropsProvider,
  NO_DROPS,
  useDropsHighlightContext,
  usePublishDrops,
} from './provider';
