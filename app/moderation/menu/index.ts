export { ChatMessageModerationMenu } from './moderation-menu';
