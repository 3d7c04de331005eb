export { CollaborationMetadata } from './collaboration-metadata';
export { CollaborationMetadataRow } from './metadata-row';
export { COLLAB_INTRO_BANNER_DURATION_MS } from './use-intro-banner';
