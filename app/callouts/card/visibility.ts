import { createContext, useContext, useEffect } from 'react';
import { useIntl } from 'react-intl';
import { spokenWithButton } from '#app/components';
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

/** Announces a callout and its button to screen readers once, when it is first visible. */
export function useCalloutProgressAnnouncement(message: string, button?: string): void {
  const text = spokenWithButton(useIntl(), message, button);
  const isVisible = useContext(PrivateCalloutVisibilityContext);
  const runtime = useCalloutRuntime();
  useEffect(() => {
    if (isVisible && runtime.mark('announced')) accessibility().announce(text);
  }, [isVisible, runtime, text]);
}
