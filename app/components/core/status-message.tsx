import type { ReactNode } from 'react';
import { useAnnouncement } from '#app/platform';

const TYPING_PAUSE_MS = 1000;

interface StatusMessageProps {
  /** The texts of the children, as one. Null while there are none. */
  message: string | null | undefined | false;
  /** The text follows what the viewer types, and so waits for a pause. */
  followsTyping?: boolean;
  children?: ReactNode;
}

/**
 * Makes screen readers say a status message when it appears or changes: an error, a result, what the app is doing. Keep
 * it mounted around a text that comes and goes. It adds no view.
 */
export function StatusMessage({ message, followsTyping = false, children }: StatusMessageProps) {
  // Not a live region: iOS has none, and Android's stays silent when it appears together with its text.
  useAnnouncement(message, followsTyping ? TYPING_PAUSE_MS : 0);
  return children;
}
