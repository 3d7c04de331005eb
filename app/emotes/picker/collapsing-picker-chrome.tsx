import { type ReactNode, useEffect, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useLatestRef, useOnChange } from '#app/platform';
import type { CrashAnimationFeature } from '#app/telemetry';
import { type CollapseState, INITIAL_COLLAPSE_STATE, nextCollapseState } from './collapse-state';
import { usePickerMotion } from './use-picker-motion';

const SLIDE_MS = 200;

export type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

export interface ChromeScrollHandlers {
  /** The list's top inset, which keeps its first content clear of the chrome. */
  chromeHeight: number;
  onScroll(event: ScrollEvent): void;
  onScrollBeginDrag(event: ScrollEvent): void;
  /** Handles the events of a scroll that the list makes itself: the chrome stays shown. */
  onPinnedScroll(event: ScrollEvent): void;
  revealChrome(): void;
}

export interface CollapsingPickerChromeProps {
  /** True if this picker is the one on screen. */
  active: boolean;
  pinnedVisible?: boolean;
  /** The first scroll event after activation shows the chrome, whatever its direction. */
  rebaseScrollOnActivate?: boolean;
  crashAnimationFeature: CrashAnimationFeature;
  estimatedChromeHeight: number;
  chrome: ReactNode;
  chromeTestID?: string;
  chromeStyle?: StyleProp<ViewStyle>;
  frameStyle?: StyleProp<ViewStyle>;
  children(handlers: ChromeScrollHandlers): ReactNode;
}

function createCollapse(isPinned: () => boolean, moveTo: (amount: number) => void) {
  let state = INITIAL_COLLAPSE_STATE;
  let isRebasePending = false;
  function enter(next: CollapseState): void {
    if (next.hidden !== state.hidden) moveTo(next.hidden ? 1 : 0);
    state = next;
  }
  function show(anchor = state.anchor): void {
    isRebasePending = false;
    enter({ hidden: false, anchor });
  }
  const offsetOf = (event: ScrollEvent) => event.nativeEvent.contentOffset.y;
  return {
    rebase() {
      show();
      isRebasePending = true;
    },
    handlers: {
      onScroll(event: ScrollEvent) {
        if (isRebasePending || isPinned()) show(offsetOf(event));
        else enter(nextCollapseState(state, offsetOf(event)));
      },
      // A new drag is measured from where it begins.
      onScrollBeginDrag: (event: ScrollEvent) => enter({ ...state, anchor: offsetOf(event) }),
      onPinnedScroll: (event: ScrollEvent) => show(offsetOf(event)),
      revealChrome: () => show(),
    },
  };
}

/** Controls over the top of a picker's list, which slide away while the list scrolls down. */
export function CollapsingPickerChrome(props: CollapsingPickerChromeProps) {
  const { active, pinnedVisible = false, rebaseScrollOnActivate = false } = props;
  const [chromeHeight, setChromeHeight] = useState(props.estimatedChromeHeight);
  const [amount, moveTo] = usePickerMotion(props.crashAnimationFeature, SLIDE_MS);
  const isPinned = useLatestRef(pinnedVisible);
  const [{ rebase, handlers }] = useState(() => createCollapse(() => isPinned.current, moveTo));
  useEffect(() => {
    if (pinnedVisible) handlers.revealChrome();
  }, [pinnedVisible, handlers]);
  useOnChange(active, () => {
    if (active && rebaseScrollOnActivate) rebase();
  });
  const slide = useAnimatedStyle(
    () => ({ transform: [{ translateY: -amount.get() * chromeHeight }] }),
    [amount, chromeHeight],
  );

  return (
    <View style={[styles.frame, props.frameStyle]}>
      {props.children({ ...handlers, chromeHeight })}
      <Animated.View
        style={[styles.strip, props.chromeStyle, slide]}
        // An inactive picker may leave controls out; its list must keep its inset, and so its place.
        onLayout={({ nativeEvent }) => active && setChromeHeight(nativeEvent.layout.height)}
        testID={props.chromeTestID}
      >
        {props.chrome}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden' },
  strip: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 2 },
});
