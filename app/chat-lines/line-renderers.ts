import type { ReactNode, Ref } from 'react';
import type { HostInstance } from 'react-native';
import type { ChatEvent, ChatEventKind, ChatGif, ChatMessageEvent } from '#app/chat';
import type { BadgeRegistry } from './model/badges';
import type { ReplyTarget } from './model/threads';
import type { ChatLineHost } from './surroundings/host-context';

/** The props of a chat line. Keep the callbacks stable, so that unchanged lines don't re-render. */
export interface ChatLineProps {
  line: ChatEvent;
  badgeRegistry: BadgeRegistry;
  /** `extensionKey` of each extension that is active here. */
  installedExtensionKeys?: ReadonlySet<string>;
  currentUserLogin?: string;
  /** "inline" shows the reply parent as a pill in the text; otherwise it gets its own row. */
  replyContextPlacement?: 'inline' | 'above';
  /** Moves the screen reader to this line. */
  accessibilityFocusRef?: Ref<HostInstance>;
  /** Called when a name is tapped. `message` is included because a reply thread's may have left the transcript. */
  onPressUsername?(login: string, messageId: string, messageBody: string, message?: ChatMessageEvent): void;
  onPressEmote?(emoteId: string, token: string, messageId: string, authorUserId: string): void;
  onOpenGifSheet?(gif: ChatGif): void;
  /** Starts a reply; missing for viewers who aren't signed in. */
  onReply?(target: ReplyTarget): void;
  /** Called when a message's menu opens, or a swipe uncovers a line's buttons, to pause the transcript. */
  onLongPressPause?(): void;
  onLongPressMenuClose?(): void;
  /** Called when an event line is tapped. Returns whether the tap was handled. */
  onNoticeTap?(line: ChatEvent): boolean;
}

/** What a line gets from the surface that renders it. */
export interface LineSurface extends ChatLineProps {
  host: ChatLineHost;
}

/** The chat line of a given kind. Some line types serve several kinds. */
export type LineOf<Kind extends ChatEventKind, Line = ChatEvent> = Line extends { type: infer Type }
  ? Kind extends Type
    ? Line
    : never
  : never;

/** Renderers by kind of line. Each module exports its own table; `ChatLine` merges them. */
export type LineRenderers = {
  readonly [Kind in ChatEventKind]?: (event: LineOf<Kind>, surface: LineSurface) => ReactNode;
};
