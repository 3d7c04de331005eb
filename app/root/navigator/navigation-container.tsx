import {
  BaseNavigationContainer,
  type NavigationContainer as BrowserContainer,
  LocaleDirContext,
  NavigationContainerRefContext,
} from '@react-navigation/native';
import { type ComponentProps, useContext, useEffect } from 'react';
import type { AppRoutes } from '#app/navigation';
import { isRightToLeft, useBackButton } from '#app/platform';

/** Goes back while the viewer is at this surface. */
function BackButton(): null {
  const container = useContext(NavigationContainerRefContext);
  const backButton = useBackButton();
  useEffect(() => {
    const subscription = backButton.subscribe(() => {
      if (!container?.canGoBack()) return false;
      container.goBack();
      return true;
    });
    return () => subscription.remove();
  }, [container, backButton]);
  return null;
}

/**
 * React Navigation's container with another handler for the phone's back button: its own would also go back in a surface that
 * lies beneath the viewer's. Links and the document's title are for browsers.
 */
export const NavigationContainer = ({
  linking: _linking,
  documentTitle: _documentTitle,
  children,
  ...props
}: ComponentProps<typeof BrowserContainer<AppRoutes>>) => (
  <LocaleDirContext value={isRightToLeft() ? 'rtl' : 'ltr'}>
    <BaseNavigationContainer {...props}>
      <BackButton />
      {children}
    </BaseNavigationContainer>
  </LocaleDirContext>
);
