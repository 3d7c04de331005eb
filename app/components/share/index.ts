export { ShareSheetActionButton } from './action-button';
export { LinkShareSheet } from './link-share-sheet';
export { buildChannelLink, buildClipLink, buildVideoLink } from './links';
export { ShareSheet } from './share-sheet';
export { useSystemShare } from './use-system-share';
