export { CHAT_UI_SETTINGS_QUERY } from './animation-preferences';
export { ChatBufferMount } from './chat-buffer-mount';
