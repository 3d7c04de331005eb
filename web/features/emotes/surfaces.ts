/*
 * Names the places where emotes are used, as constants and as a union type of their values, with a
 * check that tells clip comments from the others.
 */
import type { ValueOf } from '#web/core-ui/theme';

/** Where emotes are used. */
export const ChatSurface = {
  Chat: 'stream_chat',
  ClipComments: 'clip-comments',
  Feeds: 'feeds',
  Room: 'chatroom',
  Whisper: 'whisper',
  VodChat: 'vod-chat',
  ZibsRewards: 'zibs-rewards',
} as const;
export type ChatSurface = ValueOf<typeof ChatSurface>;

export const isOutsideClipComments = (surface: ChatSurface): boolean => surface !== ChatSurface.ClipComments;
