/** "temp-column-chat" is the column for as long as a tray, a reply or the keyboard needs it. */
export type TheatreChatMode = 'column-chat' | 'temp-column-chat' | 'one-chat' | 'no-chat';

/** The layout that the stage renders. */
export type TheatreLayoutMode =
  'portrait' | 'landscape-column-chat' | 'landscape-one-chat' | 'landscape-no-chat';

export type PlayerMode = 'video' | 'audio-only' | 'chat-only' | 'casting';
