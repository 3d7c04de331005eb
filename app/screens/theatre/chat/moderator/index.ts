export { ModeratorMessageMenu } from './message-menu';
export { useHeldDecisions } from './use-held-decisions';
export { VodeDerQueue } from './vodeder-queue';
