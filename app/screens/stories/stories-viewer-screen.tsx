import { useCallback, useEffect, useMemo, useRef } from 'react';
import { ModalSnackbarHost, overlayTheme, ThemeProvider } from '#app/components';
import { useAppNavigation, useAppRoute } from '#app/navigation';
import { parseStoriesParams } from './creators';
import { StoriesViewer } from './stories-viewer';

/** Plays stories where the host has no viewer of its own. */
export function StoriesViewerScreen() {
  const navigation = useAppNavigation();
  const { params } = useAppRoute<'StoriesViewer'>();
  const { creators, initialIndex } = useMemo(() => parseStoriesParams(params), [params]);

  // A tap can land while the screen is closing, and must not close the screen beneath too.
  const isClosing = useRef(false);
  const close = useCallback(() => {
    if (isClosing.current) return;
    isClosing.current = true;
    navigation.goBack();
  }, [navigation]);

  const isEmpty = creators.length === 0;
  useEffect(() => {
    if (isEmpty) close();
  }, [isEmpty, close]);

  if (isEmpty) return null;
  return (
    <ThemeProvider theme={overlayTheme}>
      <StoriesViewer creators={creators} initialIndex={initialIndex} onDismiss={close} />
      <ModalSnackbarHost />
    </ThemeProvider>
  );
}
