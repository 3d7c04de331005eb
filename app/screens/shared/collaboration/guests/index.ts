export { type CollaboratorGuest, takesPart, useCollaboratorGuests } from './collaborator-guests';
export { useCollaboratorList } from './collaborator-list';
export { type Collaborator, useCollaboration } from './query';
export { useCollaboratorListTracking } from './tracking';
