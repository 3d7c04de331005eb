export { CollaborationDiscoverySheet } from './collaboration-sheet';
export { CollaboratorRow } from './collaborator-row';
export { CostreamersSheet } from './costreamers-sheet';
export { collaborationMessages } from './messages';
export { type CollaborationSheetUser, toCollaborationSheetUser } from './sheet-user';
export { useCollaboratorFollow } from './use-collaborator-follow';
export { useCostreamRoster } from './use-costream-roster';
export { useCollaborationSheetUsers } from './use-sheet-users';
