import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { type CSSProperties, type ReactNode, useCallback, useLayoutEffect, useRef } from 'react';
import { backButton } from '#app/platform';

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
 * above can't be focused. The back button leaves the screen, unless something in it takes the press.
 */
export function ScreenFocus({ name, children }: { name: string; children: ReactNode }) {
  const screen = useRef<HTMLDivElement>(null);
  const lastFocused = useRef<HTMLElement>(null);
  const lastScrolled = useRef<EventTarget>(null);
  const navigation = useNavigation();
  // In a layout effect, so that it subscribes before the screen's own handlers, which are then asked first.
  useLayoutEffect(() => {
    const subscription = backButton().subscribe(() => {
      // Covered screens and hidden tabs are inert.
      if (screen.current?.closest('[inert]') || !navigation.canGoBack()) return false;
      navigation.goBack();
      return true;
    });
    return () => subscription.remove();
  }, [navigation]);
  useFocusEffect(
    useCallback(() => {
      const element = screen.current;
      if (element) element.inert = false;
      // A text field would bring the keyboard back up.
      if (!lastFocused.current?.matches('input, textarea'))
        lastFocused.current?.focus({ preventScroll: true });
      if (!element?.contains(document.activeElement)) element?.focus({ preventScroll: true });
      // A list that was covered just after a scroll has read its offset once more, as 0: covered elements have none.
      lastScrolled.current?.dispatchEvent(new Event('scroll'));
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
      onScrollCapture={({ target }) => {
        lastScrolled.current = target;
      }}
    >
      {children}
    </div>
  );
}
