export { PredictionCountdown } from './countdown';
export { MultiOptionDetailView } from './multi-option-detail-view';
export { NotLoaded, type NotLoadedProps } from './not-loaded';
export { payoutText } from './payout-text';
export { DetailsStatusLine, statusMessages } from './status-line';
export { PredictionSummary } from './summary';
export { TwoOptionDetailView } from './two-option-detail-view';
