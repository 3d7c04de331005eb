import { type ScrollView, TextInput, type View } from 'react-native';
import { noop } from '#app/platform';

// Missing in React Native's types.
type WithContent = ScrollView & { getInnerViewRef(): View | null };

/** Scrolls to the text field that has the focus, if it is in this scroll view, and to what belongs to the field. */
export function showFocusedField(scroller: ScrollView | null, viewport: number): void {
  const content = (scroller as WithContent | null)?.getInnerViewRef();
  if (!content) return;
  TextInput.State.currentlyFocusedInput()?.measureLayout(
    content,
    (_x, top, _width, height) =>
      scroller?.scrollTo({ y: Math.max(0, top - (viewport - height) / 2), animated: false }),
    noop,
  );
}
