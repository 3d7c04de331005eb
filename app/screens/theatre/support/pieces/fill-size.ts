import { useCallback, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';

/** Measures the view that takes `onLayout`. The size is zero until then, and keeps its identity while unchanged. */
export function useFillSize() {
  const [size, setSize] = useState({ width: 0, height: 0 });
  const onLayout = useCallback(({ nativeEvent }: LayoutChangeEvent) => {
    const { width, height } = nativeEvent.layout;
    setSize((last) => (last.width === width && last.height === height ? last : { width, height }));
  }, []);
  return { size, onLayout };
}
