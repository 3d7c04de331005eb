export { ModeratorMessageMenu } from './message-menu';
export { useHeldDecisions } from './use-held-decisions';
export { useShowsBridgeLine } from './use-shows-bridge-line';
export { heldMessagesSheet, useOpenHeldMessages, VodeDerQueue } from './vodeder-queue';
