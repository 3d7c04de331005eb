import { type ComponentType, createContext, useContext } from 'react';
import type { MessageDescriptor } from 'react-intl';
import type { ChatSettings } from '../composer';
import type { AnimationPreference } from '../room';

/** Every setting that the sheet shows, wherever it is stored. */
export interface SheetSettings extends ChatSettings, Record<AnimationPreference, boolean> {
  readableColors: boolean;
}

export type ChangeSettings = (change: Partial<SheetSettings>) => void;

export interface SettingsPage {
  title: MessageDescriptor;
  Body: ComponentType;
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
