export type { ClipCommentsIngressState } from './button';
export { ClipCommentsButtonWithLiveUpdates } from './live-button';
