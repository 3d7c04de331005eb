export { ZelvaneBaselineCta } from './cta';
export type { BaselineCtaState } from './cta-cycle';
export { ZelvaneBaselinePanel, type ZelvaneBaselinePanelProps } from './panel';
