import type { ComponentType } from 'react';
import type { ChatTrayName, TheatreLayoutMode } from '#app/theatre-session';

export interface TrayButtonProps {
  /** Whether the button's own tray is open. */
  isActive: boolean;
  /** Whether any tray is open. */
  isTrayOpen: boolean;
  /** Whether the viewer is typing, so that the field needs the space. */
  isTyping: boolean;
  /** Whether the chat is too narrow for more than icons beside the field. */
  isNarrow: boolean;
  /** Whether a message tray takes the next text, which can’t be a cheer then. */
  hasMessageTray: boolean;
  viewerBanned: boolean;
  /** Opens the button's tray, or closes it when it is open. */
  onPress(): void;
}

export interface TrayProps {
  layoutMode: TheatreLayoutMode;
  /** The height of the room below the composer. */
  surfaceHeight: number;
  /** Swaps the tray for the keyboard. */
  onOpenKeyboard(): void;
  onClose(): void;
}

export interface ChatTray {
  name: ChatTrayName;
  /** The side of the text field on which the button stands. */
  side: 'start' | 'end';
  Button: ComponentType<TrayButtonProps>;
  /**
   * The tray, which fills the height that it is given (`TrayContainer` with `fillHeight`). Without it the button opens
   * nothing.
   */
  Tray?: ComponentType<TrayProps>;
  /** Whether the tray gets a layer over the whole panel, so that it can grow beyond its place. */
  isOverlay?: boolean;
  /** Whether the button also stands beside "Log in to chat". */
  showsSignedOut?: boolean;
}
