import type { ComponentType } from 'react';
import type { ChatTrayName, TheatreLayoutMode } from '#app/theatre-session';

export interface TrayButtonProps {
  /** The button's own tray is open. */
  isActive: boolean;
  /** Any tray is open. */
  isTrayOpen: boolean;
  /** The viewer is typing, so the field needs the room. */
  isTyping: boolean;
  /** The chat is too narrow for more than icons beside the field. */
  isNarrow: boolean;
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
  /** Fills the room that it is given (`TrayContainer` with `fillHeight`). Without it the button opens nothing. */
  Tray?: ComponentType<TrayProps>;
  /** The tray is given a layer over the whole panel, so that it can grow beyond its room. */
  isOverlay?: boolean;
  /** The button also stands beside "Log in to chat". */
  showsSignedOut?: boolean;
}
