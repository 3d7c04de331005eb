import { type ComponentType, createContext, useContext } from 'react';
import type { MessageDescriptor } from 'react-intl';
import type { AnimationPreference, ChatSettings } from '../room';

/**
 * The settings that several parts of chat share, or that the viewer's account holds. Any other is a `StoredToggleRow`, and
 * needs no entry here.
 */
export type SheetSettings = ChatSettings & Record<AnimationPreference, boolean>;

export type ChangeSettings = (change: Partial<SheetSettings>) => void;

export interface SettingsPage {
  title: MessageDescriptor;
  Body: ComponentType;
  /** Closes the page when the viewer loses that role. */
  isForModerators?: boolean;
}

/** The values that the sheet provides to its sections and pages. */
export interface ChatSettingsSheetValue {
  settings: SheetSettings;
  /** Reports a change to analytics and applies it. */
  onChange: ChangeSettings;
  openPage(page: SettingsPage): void;
  goBack(): void;
  /** Closes the sheet, then runs an action that opens another sheet or screen. */
  deferUntilClosed(action: () => void): void;
  /** Closes the sheet, then offers the Nimbo membership. */
  openNimboTray(commerceSessionId: string): void;
}

export const ChatSettingsSheetContext = createContext<ChatSettingsSheetValue | null>(null);

export function useChatSettingsSheet(): ChatSettingsSheetValue {
  const sheet = useContext(ChatSettingsSheetContext);
  if (!sheet) throw new Error('useChatSettingsSheet must be used within the chat settings sheet');
  return sheet;
}
