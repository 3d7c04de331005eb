export type { NotificationLevel } from './level';
export { levelMessages, NOTIFICATION_GLYPH } from './level-labels';
export { FollowNotificationMenu } from './menu';
export { requestMissingPermission, useNotificationPermission } from './permission';
export { type FollowNotificationSettings, useFollowNotificationSettings } from './settings';
export { useLevelChoice } from './use-level-choice';
