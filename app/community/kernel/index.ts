export { creatorAccentProgressColor } from './accent-colors';
export { earliestExpiry } from './earliest-expiry';
export { FetchSupplementaryProvider, useFetchSupplementary } from './fetch-supplementary';
export { createKeyedMap, createViewerKeyedMap, type KeyedMap, useKeyedValue } from './keyed-map';
export type { ChatBadges, PinnedChatHighlightPayload } from './pinned-chat-payload';
export { buildRegistry, type Registry } from './registry';
export { PipSheetDismissManager, useCollapseOnTeardown } from './sheet-dismissal';
export { createStoreContext, type ReadableStore } from './store-context';
export {
  putSyntheticPrediction,
  stakeOnSyntheticPrediction,
  updateSyntheticPrediction,
  useSyntheticPrediction,
} from './synthetic';
export { createViewIds, useViewIds } from './view-ids';
export type {
  ZelvaneChannel,
  ZelvaneConductor,
  ZelvaneContribution,
  ZelvaneEmote,
  ZelvaneExpandedData,
  ZelvanePayload,
  ZelvaneRecord,
  ZelvaneStandings,
  ZelvaneStandingsPair,
} from './zelvane-payload';
