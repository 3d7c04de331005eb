export {
  type ModerationActionData,
  readModerationAction,
  useModeratorActionsListener,
} from './moderator-actions';
export { fetchModeratorStatus, useModeratorStatus } from './moderator-status';
