import type { ReactNode } from 'react';

export interface SheetWindowProps {
  /** Whether the sheet blocks the app. If not, touches beside it and the back action go to the app. */
  isModal: boolean;
  accessibilityLabel: string;
  onRequestClose(): void;
  children: ReactNode;
}
