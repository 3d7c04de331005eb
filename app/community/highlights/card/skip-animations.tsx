import { createContext, type ReactNode, useContext } from 'react';

const Context = createContext(false);

export const SkipHighlightAnimationsProvider = ({
  skip,
  children,
}: {
  skip: boolean;
  children?: ReactNode;
}) => <Context value={skip}>{children}</Context>;

/** Whether a renderer should leave out its intro and entrance animations. */
export const useSkipHighlightAnimations = (): boolean => useContext(Context);

/** Whether the viewer can see the front card. It stays mounted while the keyboard or a tray hides it. */
export const HighlightInViewContext = createContext(true);
