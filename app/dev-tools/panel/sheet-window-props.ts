import type { ReactNode } from 'react';

export interface SheetWindowProps {
  /** While false, touches beside the sheet and the back action go to the app. */
  isModal: boolean;
  accessibilityLabel: string;
  onRequestClose(): void;
  children: ReactNode;
}
