export { CorvaleChatBand, type RenderChat } from './chat-band';
export { CORVALE_COMPOSER_HEIGHT } from './geometry';
export { CorvaleChatSizeRailHost } from './size-rail';
export { useCorvaleChatInputSurfaceActive } from './size-store';
