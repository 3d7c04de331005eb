import { createContext, useContext, useEffect } from 'react';
import { accessibility } from '#app/platform';
import { useCalloutRuntime } from '../queue';

export interface CalloutShowInputs {
  isMini: boolean;
  isKeyboardVisible: boolean;
  isInputFocused: boolean;
  isLowerTrayOpen: boolean;
  isLandscape: boolean;
  isMetadataShown: boolean;
  isAdShowing: boolean;
  hideLandscapeAlerts: boolean;
}

export function shouldShowCalloutQueue(inputs: CalloutShowInputs): boolean {
  if (inputs.isMini || inputs.isKeyboardVisible || inputs.isInputFocused || inputs.isLowerTrayOpen)
    return false;
  return !(
    inputs.isLandscape &&
    (inputs.isMetadataShown || inputs.isAdShowing || inputs.hideLandscapeAlerts)
  );
}

/** Whether the queue is shown. A body outside a queue counts as visible. */
export const PrivateCalloutVisibilityContext = createContext(true);

/** Announces a callout to screen readers once, when it is first visible. */
export function useCalloutProgressAnnouncement(message: string): void {
  const isVisible = useContext(PrivateCalloutVisibilityContext);
  const runtime = useCalloutRuntime();
  useEffect(() => {
    if (isVisible && runtime.mark('announced')) accessibility().announce(message);
  }, [isVisible, runtime, message]);
}
