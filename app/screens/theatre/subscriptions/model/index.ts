export type { SupportPanelProps } from './props';
export { nativePricingPreference } from './use-prominent-entry';
export { type SupportPanelModel, useSupportPanel } from './use-support-panel';
