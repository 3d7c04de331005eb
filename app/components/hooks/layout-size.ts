import { useCallback, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';

/** Measures the view that takes `onLayout`. The size is null until then, and keeps its identity while unchanged. */
export function useLayoutSize() {
  const [size, setSize] = useState<{ width: number; height: number } | null>(null);
  const onLayout = useCallback(({ nativeEvent }: LayoutChangeEvent) => {
    const { width, height } = nativeEvent.layout;
    setSize((last) => (last?.width === width && last.height === height ? last : { width, height }));
  }, []);
  return { size, onLayout };
}
