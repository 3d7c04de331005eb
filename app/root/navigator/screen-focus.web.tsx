import { useFocusEffect } from '@react-navigation/native';
import { type CSSProperties, type ReactNode, useCallback, useRef } from 'react';

const FILL: CSSProperties = {
  display: 'flex',
  flexDirection: 'column',
  flex: 1,
  minHeight: 0,
  outline: 'none',
  boxShadow: 'none',
};

/**
 * Focuses a screen when it is shown; on return, the control that had the focus. A screen that shows through the one
 * above can't be focused.
 */
export function ScreenFocus({ name, children }: { name: string; children: ReactNode }) {
  const screen = useRef<HTMLDivElement>(null);
  const lastFocused = useRef<HTMLElement>(null);
  useFocusEffect(
    useCallback(() => {
      const element = screen.current;
      if (element) element.inert = false;
      // A text field would bring the keyboard back up.
      if (!lastFocused.current?.matches('input, textarea'))
        lastFocused.current?.focus({ preventScroll: true });
      if (!element?.contains(document.activeElement)) element?.focus({ preventScroll: true });
      return () => {
        if (element) element.inert = true;
      };
    }, []),
  );
  return (
    <div
      ref={screen}
      data-screen={name}
      tabIndex={-1}
      style={FILL}
      onFocusCapture={({ target }) => {
        lastFocused.current = target;
      }}
    >
      {children}
    </div>
  );
}
