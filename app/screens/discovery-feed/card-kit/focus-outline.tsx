/*
 * Draws a coloured border over a feed card while a debug flag is on, and renders nothing when the
 * flag is off or the card has neither role. If both roles are set, the active style and test id
 * win. Touches pass through to the card.
 */
import { StyleSheet, View } from 'react-native';
import { borderWidth, brandAccents, zIndex } from '#app/components';
import { FEED_FOCUS_DEBUG_FLAG } from '#app/flags';
import { useMaybeFlagBoolean } from '#app/platform';

/** Shows developers which card is the active one, and which the next. */
export function FeedFocusOutline({ active, preMount }: { active: boolean; preMount: boolean }) {
  const isOn = useMaybeFlagBoolean(FEED_FOCUS_DEBUG_FLAG, false);
  if (!isOn || (!active && !preMount)) return null;
  return (
    <View
      pointerEvents="none"
      style={[StyleSheet.absoluteFill, active ? styles.active : styles.preMount]}
      testID={active ? 'feed-focus-outline-active' : 'feed-focus-outline-pre-mount'}
    />
  );
}

/**
 * The `zIndex` lifts the border above the card's own layers, such as a page overlay at 2.
 */
const styles = StyleSheet.create({
  active: { borderWidth: borderWidth.marked, borderColor: brandAccents.cuddle, zIndex: zIndex.overlay },
  preMount: { borderWidth: borderWidth.bold, borderColor: brandAccents.pylon, zIndex: zIndex.overlay },
});
