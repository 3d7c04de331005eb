export { useComposerHint } from './composer-hint';
export { ChatModeTray } from './mode-tray';
export { useChatModeTrayController } from './use-mode-tray';
