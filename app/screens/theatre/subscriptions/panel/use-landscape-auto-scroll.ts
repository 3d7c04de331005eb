import { useRef } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';
import { useOrientation } from '#app/host';

/** In landscape, scrolls once so that the offers are in view. Pass `page` to the scroll area. */
export function useLandscapeSubscribeAutoScroll() {
  const { isLandscape } = useOrientation();
  const ref = useRef<ScrollView>(null);
  const measured = useRef({ viewport: 0, offersEnd: 0, isDone: false }).current;
  function reveal() {
    const { viewport, offersEnd, isDone } = measured;
    if (isDone || !isLandscape || viewport === 0 || offersEnd <= viewport) return;
    measured.isDone = true;
    ref.current?.scrollTo({ y: offersEnd - viewport, animated: false });
  }
  return {
    page: {
      ref,
      onLayout({ nativeEvent }: LayoutChangeEvent) {
        measured.viewport = nativeEvent.layout.height;
        reveal();
      },
    },
    onOffersLayout({ nativeEvent: { layout } }: LayoutChangeEvent) {
      measured.offersEnd = layout.y + layout.height;
      reveal();
    },
  };
}
