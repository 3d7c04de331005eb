export { useClipHoldControl } from './hold';
export { resolveClipPlayback } from './rule';
export { useClipAspectSeekContinuity } from './seek-continuity';
export { ClipTapSurface } from './tap-surface';
export { useClipSource } from './use-clip-source';
export { useMadeClip } from './use-made-clip';
