export { creatorAccentProgressColor } from './accent-colors';
export { resolveAvatarURL } from './avatar';
export { earliestExpiry } from './earliest-expiry';
export { FetchSupplementaryProvider, useFetchSupplementary } from './fetch-supplementary';
export { createKeyedMap, createViewerKeyedMap, type KeyedMap, useKeyedValue } from './keyed-map';
export { createReducerStore, createReducerStoreContext, type ReducerStore } from './reducer-store';
export { buildRegistry, type Registry } from './registry';
export { PipSheetDismissManager, useCollapseOnTeardown } from './sheet-dismissal';
export {
  putSyntheticPoll,
  putSyntheticPrediction,
  stakeOnSyntheticPrediction,
  updateSyntheticPrediction,
  useSyntheticPoll,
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
