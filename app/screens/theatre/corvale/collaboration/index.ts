export { type CorvaleGuest, useCorvaleCollaboration, useOpenCollaborationSheet } from './collaboration';
