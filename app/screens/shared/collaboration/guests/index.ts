export { type CollaboratorGuest, useCollaboratorGuests } from './collaborator-guests';
export { useCollaboratorList } from './collaborator-list';
export { type Collaborator, takesPart, useCollaboration } from './query';
export { useCollaboratorListTracking } from './tracking';
