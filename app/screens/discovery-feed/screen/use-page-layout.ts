import { useCallback, useMemo, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { useTextScale } from '#app/components';
import { resolveCardLayout } from '../card-kit';

/** The size of a tab's page, and how cards are laid out in it. */
export function usePageLayout(chromeBottom: number) {
  const textScale = useTextScale();
  const [{ width, height }, setSize] = useState({ width: 0, height: 0 });
  const layout = useMemo(
    () => resolveCardLayout(width, height, textScale, chromeBottom),
    [width, height, textScale, chromeBottom],
  );
  const onLayout = useCallback(({ nativeEvent }: LayoutChangeEvent) => {
    const { width, height } = nativeEvent.layout;
    // A hidden screen measures zero; keep the size, so that the scroll position survives.
    if (width > 0 && height > 0) setSize({ width, height });
  }, []);
  return { width, height, layout, onLayout };
}
