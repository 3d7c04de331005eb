import { useCallback, useMemo, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { useKeyboardUp, useTextScale } from '#app/components';
import { useLatestRef } from '#app/platform';
import { resolveCardLayout } from '../card-kit';

/** The size of a tab's page, and how cards are laid out in it. */
export function usePageLayout(chromeBottom: number) {
  const textScale = useTextScale();
  const [{ width, height }, setSize] = useState({ width: 0, height: 0 });
  const layout = useMemo(
    () => resolveCardLayout(width, height, textScale, chromeBottom),
    [width, height, textScale, chromeBottom],
  );
  const isKeyboardUp = useLatestRef(useKeyboardUp());
  const onLayout = useCallback(
    ({ nativeEvent }: LayoutChangeEvent) => {
      const { width, height } = nativeEvent.layout;
      // A hidden screen measures zero; keep the size, so that the scroll position survives.
      if (width <= 0 || height <= 0) return;
      // The keyboard is for a sheet over the page. In smaller rows, the list would pass another clip, and this one start over.
      setSize((size) =>
        isKeyboardUp.current && width === size.width && height < size.height ? size : { width, height },
      );
    },
    [isKeyboardUp],
  );
  return { width, height, layout, onLayout };
}
