export { levelMessages, NOTIFICATION_GLYPH, type NotificationLevel } from './level';
export { FollowNotificationMenu } from './menu';
export { useNotificationPermission } from './permission';
export { type FollowNotificationSettings, useFollowNotificationSettings } from './settings';
export { useLevelChoice } from './use-level-choice';
