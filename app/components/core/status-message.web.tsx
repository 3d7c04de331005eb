import type { CSSProperties, ReactNode } from 'react';

const NO_BOX: CSSProperties = { display: 'contents' };

interface StatusMessageProps {
  message: unknown;
  followsTyping?: boolean;
  children?: ReactNode;
}

/** In a browser the children speak for themselves. */
export const StatusMessage = ({ children }: StatusMessageProps) => (
  <div aria-live="polite" style={NO_BOX}>
    {children}
  </div>
);
