import { type ReactNode, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { type HostInstance, View } from 'react-native';
import {
  createCellImpressionApi,
  type FollowingImpressionApi,
  FollowingImpressionProvider,
} from '../impressions';
import type { ListGeometry } from './geometry';
import { CellContext } from './viewport';

interface CellProps {
  id: string;
  takesTaps: boolean;
  geometry: ListGeometry;
  impressions: FollowingImpressionApi;
  children: ReactNode;
}

/** Measures one entry of the list, and translates the positions of the rows inside it to content coordinates. */
export function Cell({ id, takesTaps, geometry, impressions, children }: CellProps) {
  const [{ api, moveTo }] = useState(() => createCellImpressionApi(impressions));
  useLayoutEffect(() => {
    const follow = () => moveTo(geometry.topOf(id));
    follow();
    const subscription = geometry.onCellsChange(follow);
    return () => subscription.remove();
  }, [geometry, id, moveTo]);

  // Measured ahead of the layout events: a row must not be placed below cells whose heights are still estimates.
  const view = useRef<HostInstance>(null);
  useLayoutEffect(() => {
    const height = view.current?.getBoundingClientRect?.().height;
    if (height !== undefined) geometry.setHeight(id, height);
  }, [geometry, id]);

  const cell = useMemo(() => ({ id, geometry }), [id, geometry]);
  return (
    <View
      ref={view}
      pointerEvents={takesTaps ? 'auto' : 'none'}
      // Else the phone would have this view only while it takes no taps, and move the row in and out of it.
      collapsable={false}
      onLayout={({ nativeEvent }) => geometry.setHeight(id, nativeEvent.layout.height)}
    >
      <CellContext.Provider value={cell}>
        <FollowingImpressionProvider value={api}>{children}</FollowingImpressionProvider>
      </CellContext.Provider>
    </View>
  );
}
