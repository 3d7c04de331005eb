export { type CorvaleGuest, useCorvaleCollaboration } from './collaboration';
