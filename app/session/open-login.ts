import { useCallback } from 'react';
import { hostNavigation } from '#app/host';
import { useAppNavigation } from '#app/navigation';
import { createListeners } from '#app/platform';

const promptListeners = createListeners();

/** Calls the listener whenever the host's login prompt opens. A login there restarts the app. */
export const onLoginPrompt = promptListeners.add;

/** Returns a function that asks the viewer to log in: in the host's prompt, or without a host on the app's own screen. */
export function useOpenLogin(source: string): () => void {
  const navigation = useAppNavigation();
  return useCallback(() => {
    if (hostNavigation.openLoginPrompt(source)) promptListeners.notify();
    else navigation.navigate('Login');
  }, [navigation, source]);
}
