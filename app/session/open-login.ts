import { useCallback } from 'react';
import { hostNavigation } from '#app/host';
import { useAppNavigation } from '#app/navigation';

/** Returns a function that asks the viewer to log in: in the host's prompt, or without a host on the app's own screen. */
export function useOpenLogin(source: string): () => void {
  const navigation = useAppNavigation();
  return useCallback(() => {
    if (!hostNavigation.openLoginPrompt(source)) navigation.navigate('Login');
  }, [navigation, source]);
}
