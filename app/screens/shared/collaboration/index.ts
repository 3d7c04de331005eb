export { CollaborationDiscoverySheet } from './collaboration-sheet';
export { CostreamersSheet } from './costreamers-sheet';
export { type CollaborationSheetUser, toCollaborationSheetUser } from './sheet-user';
export { useCollaborationSheetUsers } from './use-sheet-users';
