import { type ScrollViewInstance, TextInput } from 'react-native';
import { noop } from '#app/platform';

/** Scrolls to the text field that has the focus, if it is in this scroll view, and to what belongs to the field. */
export function showFocusedField(scroller: ScrollViewInstance | null, viewport: number): void {
  const content = scroller?.getInnerViewRef();
  if (!content) return;
  TextInput.State.currentlyFocusedInput()?.measureLayout(
    content,
    (_x, top, _width, height) =>
      scroller?.scrollTo({ y: Math.max(0, top - (viewport - height) / 2), animated: false }),
    noop,
  );
}
