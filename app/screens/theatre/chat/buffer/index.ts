export { ChatBufferMount } from './chat-buffer-mount';
