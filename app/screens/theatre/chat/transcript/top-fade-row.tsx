import { type ReactNode, useEffect } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { LAYOUT_ONLY_A11Y } from '#app/components';
import { type TranscriptTopFade, topFadeOpacity } from './top-fade';

export interface TranscriptTopFadeRowProps {
  fade: TranscriptTopFade;
  rowKey: string;
  children?: ReactNode;
}

/** A row of the transcript, whose opacity follows its position on the UI thread. */
export function TranscriptTopFadeRow({ fade, rowKey, children }: TranscriptTopFadeRowProps) {
  // The style's function is copied to the UI thread with all that it names, so it names these and not the list.
  const { contentInset, scrollOffset, length } = fade;
  const top = useSharedValue(Number.NaN);
  const height = useSharedValue(0);
  useEffect(() => {
    const state = fade.listRef.current?.getState();
    if (!state) return;
    const unsubscribe = state.listenToPosition(rowKey, (position) => {
      top.value = position;
    });
    const known = state.positionByKey(rowKey);
    if (known !== undefined) top.value = known;
    return unsubscribe;
  }, [fade, rowKey, top]);
  const style = useAnimatedStyle(() => ({
    opacity: topFadeOpacity(contentInset.value + top.value - scrollOffset.value, height.value, length.value),
  }));
  return (
    <Animated.View
      {...LAYOUT_ONLY_A11Y}
      pointerEvents="box-none"
      testID="chat-message-row-top-fade"
      style={style}
      onLayout={({ nativeEvent }: LayoutChangeEvent) => {
        height.value = nativeEvent.layout.height;
      }}
    >
      {children}
    </Animated.View>
  );
}
