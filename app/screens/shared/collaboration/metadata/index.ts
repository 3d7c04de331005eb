export { CallInButton } from './call-in-button';
export { CollaborationMetadata, isCallInAlone } from './collaboration-metadata';
export { useCollaborationMetadataRow } from './metadata-row';
export { COLLAB_INTRO_BANNER_DURATION_MS } from './use-intro-banner';
