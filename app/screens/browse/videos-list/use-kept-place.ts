import { useLayoutEffect, useRef } from 'react';
import type { FlatList, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

/** Keeps a list of rows at its place when a turned phone changes how many items a row has. Spread it on the list. */
export function useKeptPlace(columns: number) {
  const ref = useRef<FlatList>(null);
  const place = useRef({ columns, y: 0 });
  useLayoutEffect(() => {
    const { columns: before, y } = place.current;
    if (before === columns) return;
    // Rows are about as high either way, but there are more or fewer of them.
    const offset = (y * before) / columns;
    place.current = { columns, y: offset };
    const frame = requestAnimationFrame(() => ref.current?.scrollToOffset({ offset, animated: false }));
    return () => cancelAnimationFrame(frame);
  }, [columns]);
  return {
    ref,
    onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>): void {
      place.current.y = nativeEvent.contentOffset.y;
    },
  };
}
