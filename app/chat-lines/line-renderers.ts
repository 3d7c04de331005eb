import type { ReactNode, Ref } from 'react';
import type { View } from 'react-native';
import type { ChatEvent, ChatEventKind, ChatGif } from '#app/chat';
import type { BadgeRegistry } from './model/badges';
import type { ReplyTarget } from './model/threads';
import type { ChatLineHost } from './settings/host-context';

/** Keep the callbacks stable: an unchanged line isn't drawn again. */
export interface ChatLineProps {
  line: ChatEvent;
  badgeRegistry: BadgeRegistry;
  /** `extensionKey` of each extension that is active here. */
  installedExtensionKeys?: ReadonlySet<string>;
  currentUserLogin?: string;
  /** "inline" shows what a reply answers as a pill in its text; otherwise it has a row of its own. */
  replyContextPlacement?: 'inline' | 'above';
  /** Moves the screen reader to this line. */
  accessibilityFocusRef?: Ref<View>;
  onPressUsername?(login: string, messageId: string, messageBody: string): void;
  onPressEmote?(emoteId: string, token: string, messageId: string, authorUserId: string): void;
  onOpenGifSheet?(gif: ChatGif): void;
  /** Left out for viewers who aren't signed in. */
  onReply?(target: ReplyTarget): void;
  /** A message's menu has opened: the transcript holds still. */
  onLongPressPause?(): void;
  onLongPressMenuClose?(): void;
  /** Answers whether the tap led somewhere. */
  onNoticeTap?(line: ChatEvent): boolean;
}

/** What a line can take from the surface that it is drawn on. */
export interface LineSurface extends ChatLineProps {
  host: ChatLineHost;
}

/** The record of a kind. Some records serve several. */
export type LineOf<Kind extends ChatEventKind, Line = ChatEvent> = Line extends { type: infer Type }
  ? Kind extends Type
    ? Line
    : never
  : never;

/** How each kind of line is drawn. Every module of lines has a table of its own; `ChatLine` joins them. */
export type LineRenderers = {
  readonly [Kind in ChatEventKind]?: (event: LineOf<Kind>, surface: LineSurface) => ReactNode;
};
