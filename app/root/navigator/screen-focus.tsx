import type { ReactNode } from 'react';

/** Moves the keyboard focus to a screen when it is shown. A phone's navigator does that by itself. */
export const ScreenFocus = ({ children }: { name: string; children: ReactNode }) => children;
