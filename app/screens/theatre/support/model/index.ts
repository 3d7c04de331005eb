export type { SupportPanelProps } from './props';
export { type SupportPanelModel, useSupportPanel } from './use-support-panel';
